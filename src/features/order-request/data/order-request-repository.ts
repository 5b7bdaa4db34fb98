import { type Failure, NetworkFailure, ServerFailure } from '../../../core/network/failures';
import { failed, type Result, success } from '../../../core/network/result';
import { TransportError } from '../../../core/network/transport-error';
import { handleException, mapFailureToMessage } from '../../../core/network/typed-failures';
import type { OrderRequest } from '../../../core/order/order-request';
import type { OrderRequestRemoteDataSource } from './order-request-remote-data-source';

/** Accepting and declining a request, as results. A `NetworkFailure` means that nobody knows whether it arrived. */
export class OrderRequestRepository {
  constructor(private readonly remote: OrderRequestRemoteDataSource) {}

  acceptOrderRequest = (orderId: string) => outcome(() => this.remote.acceptOrderRequest(orderId));

  /** The next captain is asked at once, not only when the backend has taken this one's answer. */
  rejectOrderRequest = (order: OrderRequest) => {
    this.remote.sendToCaptainBackground(order);
    return outcome(() => this.remote.rejectOrderRequest(order.id));
  };
}

async function outcome(run: () => Promise<void>): Promise<Result<void, Failure>> {
  try {
    return success(await run());
  } catch (error) {
    if (error instanceof ServerFailure) {
      return failed((error.status ?? 0) >= 500 ? new NetworkFailure(error.message) : error);
    }
    if (!(error instanceof TransportError)) return failed(new ServerFailure(String(error)));
    return failed(new NetworkFailure(mapFailureToMessage(handleException(error))));
  }
}
