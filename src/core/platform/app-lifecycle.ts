export type AppLifecycleState = 'resumed' | 'paused';

/** Tells when the app comes to the front, and when another app or the lock screen covers it. */
export function onLifecycleChange(listener: (state: AppLifecycleState) => void): () => void {
  const tell = () => listener(document.visibilityState === 'visible' ? 'resumed' : 'paused');
  document.addEventListener('visibilitychange', tell);
  return () => document.removeEventListener('visibilitychange', tell);
}
