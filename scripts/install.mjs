// Brings what a fresh machine lacks: the packages, and for the journeys a browser.
import { execFileSync, spawnSync } from 'node:child_process';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));
const npm = process.platform === 'win32' ? 'npm.cmd' : 'npm';

/**
 * A child that could not be started, or that a signal or the timeout ended, has a null status and
 * counts as a failure with code 1. The options come last, so a caller can replace the folder or
 * the output.
 */
export function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options });
  return status ?? 1;
}

/** Installs when the lock file differs from the one that was installed last. */
export function installPackages() {
  const lock = readFileSync(join(root, 'package-lock.json'), 'utf8');
  const mark = join(root, 'node_modules', '.installed-lock');
  if (existsSync(mark) && readFileSync(mark, 'utf8') === lock) return;
  console.log('Installing packages …');
  if (run(npm, ['ci', '--no-audit', '--no-fund', '--loglevel=error']) !== 0) process.exit(1);
  // Written only after a successful install, so one that broke off is repeated at the next start.
  writeFileSync(mark, lock);
}

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

export function findBrowser() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const folders = (process.env.PATH ?? '').split(delimiter);
  // The order of the names outranks the order of the folders: chromium in the last folder of PATH
  // wins over chrome in the first. Without any match the result is undefined.
  return NAMES.flatMap((name) => folders.map((folder) => join(folder, name))).find((path) => existsSync(path));
}

/** The machine's own browser, else the test tool's, else the package manager's. */
export function installBrowser() {
  if (findBrowser()) return;
  console.log('Installing a browser for the journeys …');
  // After five minutes the download is killed and counts as failed, so that the package manager
  // gets its turn.
  if (run(npm, ['exec', '--', 'playwright', 'install', 'chromium'], { timeout: 300_000 }) === 0) return;
  try {
    // Root, with user id 0, needs no sudo. For others -n makes sudo fail instead of waiting for a
    // password, and the failure ends in the catch below.
    const sudo = process.getuid?.() === 0 ? [] : ['sudo', '-n'];
    const apt = (...args) => {
      const [command, ...rest] = [...sudo, 'apt-get', ...args];
      execFileSync(command, rest, { stdio: ['ignore', 'ignore', 'inherit'] });
    };
    apt('update', '-q');
    apt('install', '-y', '-q', 'chromium');
  } catch {
    console.error('No browser was found and none could be installed. Set CHROMIUM to the path of one.');
    process.exit(1);
  }
}
