/** What makes the app better but must never hold it up: each part starts by itself and may fail. */
export function startServices(): void {
  // Push, the device side and crash reporting start here.
}
