/*
 * Draws a ride's pick-up and destination as two stops joined by a vertical line. Only the pick-up
 * carries a time, and an open trip shows a translated label instead of an address.
 */
import { useLanguage, useText } from '../../../../core/i18n/use-text';
import type { OrderRequest } from '../../../../core/order/order-request';

/** From where to where. */
export function TripTimeline({ order, isOpenTrip }: { order: OrderRequest; isOpenTrip: boolean }) {
  const t = useText();
  // Uses the device's time zone; an invalid date would throw here.
  const time = new Intl.DateTimeFormat(useLanguage(), { hour: '2-digit', minute: '2-digit' }).format(order.requestTime);
  return (
    <ol className="relative flex flex-col gap-10 ps-24">
      <span aria-hidden className="absolute start-5 top-10 bottom-24 w-2 bg-linear-to-b from-accent to-[#ef4444]" />
      <Stop label={t('from')} time={time} address={order.pickupAddress} dot="bg-accent" />
      <Stop label={t('to')} address={isOpenTrip ? t('open_trip') : order.destinationAddress} dot="bg-[#ef4444]" />
    </ol>
  );
}

interface StopProps {
  label: string;
  /** When the client asked to be fetched. */
  time?: string;
  address: string;
  dot: string;
}

function Stop({ label, time, address, dot }: StopProps) {
  // The dot starts 24 back, at the list's edge, and is 12 wide, so its centre is at 6, like that
  // of the line, 2 wide from 5.
  return (
    <li className="relative">
      <span aria-hidden className={`absolute -start-24 top-5 size-12 rounded-full border-2 border-surface ${dot}`} />
      <p className="flex justify-between text-12 text-muted">
        {label} {time && <time>{time}</time>}
      </p>
      <p className="line-clamp-2 text-15 leading-[1.4] font-semibold">{address}</p>
    </li>
  );
}
