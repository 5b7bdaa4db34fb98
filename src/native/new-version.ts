/**
 * A version that was downloaded during the last use takes over now, before anything runs. True when the page is
 * about to load again with it.
 */
export async function takeNewVersion(limit = 2000): Promise<boolean> {
  const workers = navigator.serviceWorker;
  if (!workers?.controller) return false;
  const waiting = (await workers.getRegistration())?.waiting;
  if (!waiting) return false;
  const taken = new Promise<boolean>((resolve) => {
    workers.addEventListener('controllerchange', () => resolve(true), { once: true });
    setTimeout(() => resolve(false), limit);
  });
  waiting.postMessage({ channel: 'offline_channel', method: 'takeOver', args: {} });
  if (await taken) location.reload();
  return taken;
}
