import type { Logger } from '../platform/logger';
import { MapThemeHelper } from './map-theme-helper';

/** Fetches what the first map needs before anyone opens it. */
export class MapPrewarmService {
  private started = false;

  /** `prewarmIcons` loads the pictures that the first map shows. */
  constructor(
    private readonly logger: Logger,
    private readonly prewarmIcons: () => Promise<void> = () => Promise.resolve(),
  ) {}

  /** Runs once and never fails. The engine is fetched behind it: it is too large to be waited for. */
  async prewarm(): Promise<void> {
    if (this.started) return;
    this.started = true;
    const steps = {
      'MapThemeHelper.preload': MapThemeHelper.preload,
      'MapView.prewarmIcons': this.prewarmIcons,
    };
    for (const [name, step] of Object.entries(steps)) {
      await step().catch((error) => this.logger.error(`MapPrewarmService: ${name} error: `, error));
    }
    import('./map-canvas').catch((error) => this.logger.error('MapPrewarmService: engine error: ', error));
  }
}
