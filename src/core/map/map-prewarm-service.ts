import workerUrl from 'maplibre-gl/dist/maplibre-gl-worker.mjs?worker&url';
import type { Logger } from '../platform/logger';
import { MapThemeHelper } from './map-theme-helper';

/** Fetches what the first map needs before anyone opens it. */
export class MapPrewarmService {
  private started = false;

  constructor(private readonly logger: Logger) {}

  /** Runs once and never fails. Ends when the engine and its worker are there. */
  async prewarm(): Promise<void> {
    if (this.started) return;
    this.started = true;
    const steps = {
      'MapThemeHelper.preload': MapThemeHelper.preload,
      engine: () => Promise.all([import('./map-canvas'), fetch(workerUrl).then((reply) => reply.blob())]),
    };
    for (const [name, step] of Object.entries(steps)) {
      await step().catch((error) => this.logger.error(`MapPrewarmService: ${name} error: `, error));
    }
  }
}
