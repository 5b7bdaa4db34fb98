/** Reloads what a finished trip or order has changed: each screen that shows it says how. */
export class AppRefreshHelper {
  private readonly reloads = new Set<() => unknown>();

  /** Call the result when the screen is gone. */
  onRefresh(reload: () => unknown): () => void {
    this.reloads.add(reload);
    return () => {
      this.reloads.delete(reload);
    };
  }

  /** One reload that fails does not keep the others from running. */
  refreshCaptainOrderData(): void {
    for (const reload of this.reloads) Promise.resolve().then(reload).catch(reportError);
  }
}
