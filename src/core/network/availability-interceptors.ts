/*
 * Watches reply bodies for a blocked account, a closed service or a required update, and shows the
 * matching overlay. A shared base class feeds the bodies of both accepted and failed calls to
 * `inspect`, without changing what the caller receives. The two inspectors are kept apart by
 * `isBanned`: a banned body is left to the first and ignored by the second.
 */
import { isObject, objectOf, textOf } from '../format/json';
import type { GlobalOverlayService } from '../widgets/global-overlay-service';
import type { HttpReply, Interceptor } from './http-client';
import type { TransportError } from './transport-error';

/** Looks at the body of every reply, also of refused ones. It acts only after the reply has been handed on. */
abstract class BodyInspector implements Interceptor {
  constructor(protected readonly overlays: GlobalOverlayService) {}

  onResponse({ body }: HttpReply): void {
    // The client calls this hook inside its own `try`, so an exception thrown here directly would
    // turn a good reply into a failed request. The microtask keeps the two apart.
    queueMicrotask(() => this.inspect(body));
  }

  onError({ reply }: TransportError): void {
    // A timeout or lost connection has no reply, so `inspect` must cope with `undefined`.
    queueMicrotask(() => this.inspect(reply?.body));
  }

  protected abstract inspect(body: unknown): void;
}

/** The backend spells it "Acount". */
const isBanned = (body: unknown): boolean => objectOf(body)?.Acount === 'block';

export class AccountBannedInterceptor extends BodyInspector {
  protected inspect(body: unknown): void {
    const message = objectOf(body)?.message;
    if (!isBanned(body) || typeof message !== 'string' || message.trim() === '') return;
    this.overlays.showAccountBannedOverlay(message.trim());
  }
}

const MAINTENANCE = ['maintenance', 'صيانة'];

export class AppAvailabilityInterceptor extends BodyInspector {
  protected inspect(body: unknown): void {
    if (!isObject(body) || isBanned(body)) return;
    const message = textOf(body.message) ?? '';
    const source = objectOf(body.data) ?? body;
    // Strict comparison: the text "true" does not count as a yes.
    const forced = [true, 1, '1'].some((yes) => source.force_update === yes);

    // The word alone is not enough; `status` must also be false, so an ordinary successful reply
    // that mentions maintenance closes nothing.
    if (body.status === false && MAINTENANCE.some((word) => message.toLowerCase().includes(word))) {
      this.overlays.showMaintenanceOverlay();
    } else if (forced) {
      const address = textOf(source.download_url ?? source.android_url ?? source.ios_url) ?? '';
      const words = (textOf(source.message) ?? message).trim();
      this.overlays.showForceUpdateOverlay(address, words || undefined);
    } else if (body.status === true) {
      // Only an explicit `true` lifts the overlay. A body without `status` leaves it as it is.
      this.overlays.dismissMaintenanceOverlay();
    }
  }
}
