import type { ReactNode } from 'react';
import { useCubit, useCubitState } from '../../../../core/cubit/use-cubit';
import { navigator } from '../../../../core/navigation/navigator';
import { useBackButton } from '../../../../core/navigation/navigator-view';
import type { Trip } from '../../domain/trip';
import { FeedbackRatingWidget } from '../payment/feedback-rating';
import { PayUpScreen } from '../payment/pay-up-screen';
import { PaymentSummary } from '../payment/payment-summary';
import { OrderNavigationCubit } from './order-navigation-cubit';
import { TripOnTheRoad } from './trip-on-the-road';

/** The ride under way. What it shows follows from the ride's stage, also after a restart. */
export function OrderNavigationScreen() {
  const cubit = useCubit(OrderNavigationCubit);
  const trip = useCubitState(cubit, (state) => (state.kind === 'TripRunning' ? state.trip : undefined));
  if (!trip) return null;
  switch (trip.stage) {
    case 'toClient':
    case 'waiting':
    case 'driving':
      return <TripOnTheRoad trip={trip} />;
    case 'summary':
      return (
        <Money>
          <PaymentSummary trip={trip} onComplete={() => cubit.confirmSummary()} />
        </Money>
      );
    case 'payUp':
      return (
        <Money canLeave={trip.hasPaymentFailed}>
          <PayUpScreen trip={trip} onPay={() => void cubit.pay()} />
        </Money>
      );
    case 'rating':
      return (
        <Money>
          <FeedbackRatingWidget bookingId={trip.order.id} onDone={() => cubit.finish()} />
        </Money>
      );
  }
}

/**
 * The steps that end a ride. The back button leaves none of them: only after a failed payment may the captain go on
 * without, and the ride waits for its payment.
 */
function Money({ canLeave = false, children }: { canLeave?: Trip['hasPaymentFailed']; children: ReactNode }) {
  useBackButton(() => {
    if (canLeave) navigator.pop();
    return true;
  });
  return (
    <div className="flex min-h-full flex-col animate-[fade-in_300ms] bg-surface pt-[env(safe-area-inset-top)] pb-[env(safe-area-inset-bottom)]">
      {children}
    </div>
  );
}
