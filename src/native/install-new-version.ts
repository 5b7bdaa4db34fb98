import { takeNewVersion } from './new-version';

/** Here the captain waits for nothing else. */
const LIMIT = 30_000;

/** Fetches the app's newest version, however long that takes, and starts it. */
export async function installNewVersion(): Promise<void> {
  const registration = await navigator.serviceWorker?.getRegistration();
  await registration?.update().catch(() => undefined); // without an answer, what has been fetched before may do
  const coming = registration?.installing;
  if (coming) await new Promise((resolve) => coming.addEventListener('statechange', resolve, { once: true }));
  if (!(await takeNewVersion(LIMIT))) location.reload();
}
