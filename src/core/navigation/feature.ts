import { type Locator, locator } from '../di/locator';
import { type Route, route, type Shape, type View } from './route';

export interface FeatureModule {
  register(locator: Locator): void;
}

/**
 * A feature as the others see it: its routes, and its registrations, which load with the first of them.
 * `needs` names the features whose classes this one looks up; they are loaded first.
 */
export class Feature {
  private loading?: Promise<void>;

  constructor(
    readonly name: string,
    private readonly importModule: () => Promise<FeatureModule>,
    private readonly needs: () => readonly Feature[] = () => [],
  ) {}

  /** Loads the registrations once. A failure is not kept, though the browser fetches a lost file only in a fresh app. */
  load(): Promise<void> {
    this.loading ??= this.register().catch((error) => {
      this.loading = undefined;
      throw error;
    });
    return this.loading;
  }

  private async register(): Promise<void> {
    const [module] = await Promise.all([this.importModule(), ...this.needs().map((other) => other.load())]);
    module.register(locator);
  }

  page<A = void, R = void>(name: string, view: () => Promise<View<A>>): Route<A, R> {
    return this.part(name, view, 'page');
  }

  sheet<A = void, R = void>(name: string, view: () => Promise<View<A>>): Route<A, R> {
    return this.part(name, view, 'sheet');
  }

  dialog<A = void, R = void>(name: string, view: () => Promise<View<A>>): Route<A, R> {
    return this.part(name, view, 'dialog');
  }

  part<A = void, R = void>(name: string, view: () => Promise<View<A>>, shape: Shape): Route<A, R> {
    return route(
      name,
      async () => {
        const [loaded] = await Promise.all([view(), this.load()]);
        return loaded;
      },
      shape,
    );
  }
}
