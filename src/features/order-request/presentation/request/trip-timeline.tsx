import { useText } from '../../../../core/i18n/use-text';
import type { OrderRequest } from '../../../../core/order/order-request';

/** From where to where. */
export function TripTimeline({ order, isOpenTrip }: { order: OrderRequest; isOpenTrip: boolean }) {
  const t = useText();
  return (
    <ol className="relative flex flex-col gap-10 ps-24">
      <span aria-hidden className="absolute start-5 top-10 bottom-24 w-2 bg-linear-to-b from-accent to-[#ef4444]" />
      <Stop label={t('from')} address={order.pickupAddress} dot="bg-accent" />
      <Stop label={t('to')} address={isOpenTrip ? t('open_trip') : order.destinationAddress} dot="bg-[#ef4444]" />
    </ol>
  );
}

function Stop({ label, address, dot }: { label: string; address: string; dot: string }) {
  return (
    <li className="relative">
      <span aria-hidden className={`absolute -start-24 top-5 size-12 rounded-full border-2 border-surface ${dot}`} />
      <p className="text-12 text-muted">{label}</p>
      <p className="line-clamp-2 text-15 leading-[1.4] font-semibold">{address}</p>
    </li>
  );
}
