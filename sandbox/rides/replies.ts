/*
 * Builds the JSON that the sandbox sends about rides, from the ride kept in the world.
 * bookingReply is the base: itemReply puts the driving captain beside it, and eventData either
 * wraps it or copies chosen fields from it into a flat request. Discount and commission are worked
 * out anew for each reply, so a changed fare shows at once. Nothing here changes a ride or a
 * captain.
 */
import { type Captain, captainsOf, userReply } from '../auth.ts';
import { positionOf } from '../location.ts';
import type { World } from '../world.ts';
import { commissionOf, discountOf, type Place, type Ride } from './ride.ts';
import { COMMISSION, TARIFF } from './tariff.ts';

/**
 * Prices go out as strings with two decimals: the perKm of 0.35 is sent as '0.35' and the start of
 * 1 as '1.00'.
 */
const CATEGORY = {
  id: 1,
  name: { ar: 'مشاوير', en: 'Rides' },
  image: 'services/1.svg',
  start_price: TARIFF.start.toFixed(2),
  start_price_of_kilo: TARIFF.perKm.toFixed(2),
  delay_price: TARIFF.waitingMinute.toFixed(2),
  price: TARIFF.start.toFixed(2),
};

/** By the clocks of Amman, without a zone: the app shows such a time as it is written. */
export const localTime = (at: number): string =>
  new Date(at + 3 * 3600_000).toISOString().slice(0, 19).replace('T', ' ');

/**
 * Coordinates are sent as strings, while a Place holds them as numbers.
 */
const location = ({ point }: Place) => ({ latitude: String(point.latitude), longitude: String(point.longitude) });
/**
 * Used as the destination of an open trip, so that the object keeps its shape and eventData can
 * read its latitude without a check.
 */
const NOWHERE = { latitude: '0.0', longitude: '0.0' };

export function bookingReply(ride: Ride) {
  const { client, fare, isOpenTrip, status } = ride;
  // Taken once, since three fields depend on it. With a fare of 10 and 20 percent off it is 2:
  // amount stays 10 and new_amount becomes 8. discountOf caps it at the fare, so new_amount does
  // not fall below 0.
  const discount = discountOf(ride);
  return {
    id: ride.id,
    client_id: client.id,
    client: { id: client.id, user_id: client.id + 1000 },
    client_name: client.name,
    client_phone: client.phone,
    client_rating: client.rating,
    personal_photo: 'NONE',
    captain_id: ride.captainId ?? null,
    status_start_trip: ['start_trip', 'finished', 'paid'].includes(status) ? 1 : 0,
    payment_method: ride.payment,
    amount: fare,
    original_amount: fare,
    new_amount: Number((fare - discount).toFixed(2)),
    discount_amount: discount,
    discount_percentage: ride.discountPercentage,
    promo_code: ride.promoCode || null,
    deduction_point: ride.deductionPoint,
    deduction_register: ride.deductionRegister,
    // The platform pays the captain what a promotion takes from the fare.
    captain_amount_promotion: discount,
    captain_amount_discount: commissionOf(ride),
    from: ride.from.address,
    to: isOpenTrip ? '' : ride.to.address,
    distance: isOpenTrip ? null : ride.km,
    duration: isOpenTrip ? null : ride.minutes,
    start_date: ride.startedAt ? localTime(ride.startedAt) : null,
    end_date: status === 'finished' || status === 'paid' ? localTime(ride.changedAt) : null,
    category: CATEGORY,
    pickup_location: location(ride.from),
    destination: isOpenTrip ? NOWHERE : location(ride.to),
    favorite: client.wishes,
    type: 'normal',
    radius: 5,
    status,
    statusBook: status,
    created_at: localTime(ride.askedAt),
    updated_at: localTime(ride.changedAt),
  };
}

/**
 * car_model splits COMMISSION in two: with 11 it reports a tax of 1, a commission of 10 and a
 * total of 11.
 */
function captainReply(world: World, captain: Captain) {
  const position = positionOf(world, captain.id);
  // The spread comes first so that the lines after it win: id becomes the profile's id, and
  // user_id carries the account's. wallet and captain are set to undefined, which JSON.stringify
  // leaves out; the same happens to latitude and longitude while the captain has no position.
  return {
    ...userReply(captain),
    id: captain.profileId,
    user_id: captain.id,
    captain_user_id: captain.id,
    wallet: undefined,
    captain: undefined,
    latitude: position?.latitude,
    longitude: position?.longitude,
    plateNumber: '20-48213',
    vehicleCoding: 'AM-1042',
    brand: { id: 4, category_id: 1, brand: 'Toyota' },
    car_model: {
      id: 12,
      car_id: 4,
      model_name: 'Corolla',
      tax: '1',
      commission: String(COMMISSION - 1),
      total: String(COMMISSION),
    },
    manufacture_year: { id: 9, model_car_id: 12, manufacture_year: '2021' },
    colorCarModel: { id: 2, model_car_id: 12, color_name: 'أبيض', photo: [] },
    categories: [{ ...CATEGORY, pivot: { captain_id: captain.profileId, category_id: CATEGORY.id, status: 1 } }],
    rating: '4.9',
  };
}

/** One item of the backend's lists: the booking and, beside it, who drives it. */
export function itemReply(world: World, ride: Ride) {
  // Before somebody accepts, captainId is undefined, no captain matches and the item carries null.
  const captain = captainsOf(world).find(({ id }) => id === ride.captainId);
  return { captain: captain ? captainReply(world, captain) : null, booking: bookingReply(ride) };
}

/** What the backend says with a realtime event about a ride. */
export function eventData(world: World, ride: Ride, captain: Captain, event: string): object {
  const booking = bookingReply(ride);
  if (event === 'captain.assigned') return { captain: captainReply(world, captain), booking };
  // These two names are requests and get the flat form below; events other than these and
  // 'captain.assigned' get the id, the status and the whole booking.
  if (event !== 'new_order' && event !== 'new.order.request') {
    return { booking_id: ride.id, status: ride.status, booking };
  }
  // captain_user_id comes from the argument and not from ride.captainId, which is unset while the
  // ride is pending. In an open trip destination_address is '' and both of its coordinates are
  // '0.0'.
  return {
    id: ride.id,
    client_id: booking.client_id,
    user_id: booking.client.user_id,
    captain_user_id: captain.id,
    client_name: booking.client_name,
    client_phone: booking.client_phone,
    pickup_address: booking.from,
    destination_address: booking.to,
    pickup_latitude: booking.pickup_location.latitude,
    pickup_longitude: booking.pickup_location.longitude,
    destination_latitude: booking.destination.latitude,
    destination_longitude: booking.destination.longitude,
    estimated_price: booking.amount,
    payment_method: booking.payment_method,
    created_at: booking.created_at,
    status: ride.status,
  };
}
