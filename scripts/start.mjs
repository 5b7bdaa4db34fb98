// The app and its sandbox as one process on one address.
import { installPackages, root, run } from './install.mjs';

installPackages();
const open = process.stdout.isTTY && !process.env.CI ? ['--open'] : [];
process.exit(run(process.execPath, [`${root}/node_modules/vite/bin/vite.js`, ...open, ...process.argv.slice(2)]));
