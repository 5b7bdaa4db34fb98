/*
 * Draws the app's own request alert on an otherwise empty page, so that its cost can be measured
 * without the rest of the app. The start-up registers the services and applies theme and language,
 * much as the alert needs them, and then leaves an empty root. From there a posted message is read
 * into an order, raised on the cubit and rendered; `data-ready` tells the benchmark that messages
 * can come.
 */
import '../../src/core/theme/fonts.css';
import '../../src/core/theme/app.css';
import { createRoot } from 'react-dom/client';
import { setupLocator } from '../../src/app/setup-locator';
import { ScopeContext } from '../../src/core/cubit/use-cubit';
import { locator } from '../../src/core/di/locator';
import { LanguageCubit } from '../../src/core/i18n/language-cubit';
import { PositionSource } from '../../src/core/location/position-source';
import { Scope } from '../../src/core/navigation/scope';
import { HttpClient } from '../../src/core/network/http-client';
import { orderOfAssignment, readAssignment } from '../../src/core/order/assigned-order';
import { OrderPersistenceManager } from '../../src/core/order/order-persistence-manager';
import type { OrderRequest } from '../../src/core/order/order-request';
import { logger } from '../../src/core/platform/logger';
import { AppPreferences } from '../../src/core/storage/app-preferences';
import { applyTheme, ThemeCubit } from '../../src/core/theme/theme-cubit';
import { OrderRequestRemoteDataSource } from '../../src/features/order-request/data/order-request-remote-data-source';
import { OrderRequestRepository } from '../../src/features/order-request/data/order-request-repository';
import { OrderRequestCubit } from '../../src/features/order-request/presentation/request/order-request-cubit';
import { OrderRequestWidget } from '../../src/features/order-request/presentation/request/order-request-widget';
import { frame } from './frame';

/** The alert of a request in its sheet, and nothing else. */
setupLocator(locator);
const preferences = locator.get(AppPreferences);
// The stored values are loaded before the theme and the language are set up from the locator.
await preferences.init();
applyTheme(locator.get(ThemeCubit));
await locator.get(LanguageCubit).start();

const orders = new OrderPersistenceManager(preferences, logger);

/**
 * Puts the cubit straight into the state of a received request, with no socket and no backend
 * involved. `shownAt` is the present moment, so a request posted again counts as new.
 */
class Request extends OrderRequestCubit {
  raise = (order: OrderRequest) => this.emit({ kind: 'OrderRequestReceived', order, shownAt: Date.now() });
}

const repository = new OrderRequestRepository(new OrderRequestRemoteDataSource(locator.get(HttpClient), preferences));
const request = new Request(
  repository,
  orders,
  { bookingId: undefined, clearOldTrip: () => preferences.clearTripData() },
  logger,
);
locator.lazySingleton(PositionSource, () => new PositionSource());
// The locator hands out this very instance, the one that the message listener raises orders on.
locator.lazySingleton(OrderRequestCubit, () => request);

const root = createRoot(frame());
root.render(null);

/** A message with a request, as the socket brings it, raises its alert; an empty one takes it away. */
addEventListener('message', ({ data }) => {
  // An empty message makes `order` the empty string, which skips `raise` and renders nothing, so
  // the previous alert is unmounted.
  const order = data && orderOfAssignment(readAssignment(data), 1);
  // The mark follows the reading of the message, but `workBetween` counts whole tasks, so the
  // reading is part of the measured time.
  performance.mark('raised');
  // The state is set before rendering, so the widget finds its order when it mounts.
  if (order) request.raise(order);
  root.render(
    order && (
      <ScopeContext value={new Scope()}>
        <div data-entry="orderRequest" data-shape="sheet">
          <div className="surface">
            <OrderRequestWidget />
          </div>
        </div>
      </ScopeContext>
    ),
  );
});
// Set last, once the listener is in place: a message posted earlier would be lost.
document.body.setAttribute('data-ready', '');
