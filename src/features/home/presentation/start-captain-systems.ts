import { locator } from '../../../core/di/locator';
import { Logger } from '../../../core/platform/logger';
import { PermissionService } from '../../../core/platform/permission-service';
import { OrderIntake } from '../domain/order-intake';
import type { HomeCubit } from './home-cubit';

/**
 * Starts what the captain works with, once for each visit of the main navigation. `isOpen` tells whether he is still
 * there: his session may end while the phone asks him for his location.
 */
export async function startCaptainSystems(home: HomeCubit, isOpen: () => boolean): Promise<void> {
  const logger = locator.get(Logger);
  const orders = locator.has(OrderIntake) ? locator.get(OrderIntake) : undefined;
  const guard = (run?: Promise<void>) => run?.catch((error) => logger.error('❌ Deferred startup error: ', error));
  try {
    await locator.get(PermissionService).requestInitialPermissions(isOpen);
    await guard(orders?.listen());
    if (!isOpen()) return;
    // The ride in hand comes back as soon as he is connected; on a weak network the rest of the page takes longer.
    await home.initializeHomeScreen(() => isOpen() && void guard(orders?.restore()));
  } catch (error) {
    logger.error('Error initializing app systems: ', error);
  }
}
