import { type Captain, signedIn, userReply } from './auth.ts';
import { type Call, good, refused, type Sandbox } from './sandbox.ts';
import { SERVICES } from './services.ts';
import { perWorld } from './world.ts';

interface Place {
  name: string;
  at: [latitude: number, longitude: number];
}

const PLACES = {
  seventhCircle: { name: 'الدوار السابع، عمّان', at: [31.9572, 35.8604] },
  downtown: { name: 'وسط البلد، الساحة الهاشمية', at: [31.9506, 35.9336] },
  abdali: { name: 'بوليفارد العبدلي', at: [31.9634, 35.9094] },
  rainbow: { name: 'شارع الرينبو، جبل عمّان', at: [31.9505, 35.9241] },
  university: { name: 'الجامعة الأردنية، البوابة الرئيسية', at: [32.0135, 35.8727] },
  airport: { name: 'مطار الملكة علياء الدولي', at: [31.7226, 35.9932] },
  sweifieh: { name: 'الصويفية، شارع الوكالات', at: [31.957, 35.869] },
  khalda: { name: 'خلدا، شارع وصفي التل', at: [31.9946, 35.8417] },
  abdoun: { name: 'عبدون، دوار عبدون', at: [31.9452, 35.888] },
  tabarbour: { name: 'طبربور، مجمع الشمال', at: [32.004, 35.943] },
  sportsCity: { name: 'مدينة الحسين للشباب', at: [31.9856, 35.9022] },
  marka: { name: 'ماركا الشمالية', at: [31.979, 35.987] },
} satisfies Record<string, Place>;

interface Client {
  id: number;
  name: string;
  rating: string;
}

const CLIENTS = ['لينا حداد', 'محمد العبادي', 'سارة النمري', 'يزن الزعبي', 'هبة المصري'];

function clientOf(ride: number): Client {
  const index = ride % CLIENTS.length;
  return { id: 301 + index, name: CLIENTS[index] ?? '', rating: (4.9 - index / 10).toFixed(1) };
}

export interface Booking {
  id: number;
  captainId: number;
  client: Client;
  from: Place;
  to: Place;
  status: string;
  /** When it began, in milliseconds. */
  at: number;
  km: number;
  minutes: number;
  /** Dinars, before any discount. */
  fare: number;
  discount: number;
  promoCode: string;
  payment: 'cash' | 'wallet';
}

function distance({ at: [north, east] }: Place, { at: [toNorth, toEast] }: Place): number {
  // Streets are a third longer than the straight line.
  return 1.3 * Math.hypot((toNorth - north) * 111.3, (toEast - east) * 94.4);
}

type Key = keyof typeof PLACES;

/** Hours ago, from, to, and what was special about it. */
const RIDES: [hours: number, from: Key, to: Key, change?: Partial<Booking>][] = [
  [1.2, 'sweifieh', 'abdali'],
  [2.5, 'university', 'khalda', { discount: 0.5, promoCode: 'JAMIA' }],
  [4, 'downtown', 'rainbow', { status: 'cancelled' }],
  [5.3, 'seventhCircle', 'airport', { payment: 'wallet' }],
  [22, 'abdoun', 'sportsCity'],
  [27, 'tabarbour', 'downtown'],
  [31, 'marka', 'abdali', { discount: 1, promoCode: 'AMMAN1' }],
  [52, 'khalda', 'university'],
  [75, 'rainbow', 'abdoun', { payment: 'wallet' }],
  [99, 'airport', 'abdali'],
  [147, 'sportsCity', 'sweifieh', { status: 'cancelled' }],
  [220, 'downtown', 'marka'],
  [310, 'abdali', 'university'],
  [505, 'sweifieh', 'airport'],
];

/** Other features add the rides that are driven in this world. */
export const bookingsOf = perWorld<Booking[]>(() =>
  RIDES.map(([hours, start, end, change], index) => {
    const [from, to]: [Place, Place] = [PLACES[start], PLACES[end]];
    const km = distance(from, to);
    return {
      id: 5120 - index,
      captainId: 881,
      client: clientOf(index),
      from,
      to,
      status: 'completed',
      at: Date.now() - hours * 3600_000,
      km,
      minutes: Math.round(4 + km * 1.9),
      fare: Number((0.6 + km * 0.32).toFixed(2)),
      discount: 0,
      promoCode: '',
      payment: 'cash',
      ...change,
    };
  }),
);

const ownBookings = ({ world }: Pick<Call, 'world'>, { id }: Captain) =>
  bookingsOf(world).filter(({ captainId }) => captainId === id);

/** Tax and commission together, in percent. */
const COMMISSION = 11;

/** What each finished ride has left the captain. */
export const faresOf = (call: Pick<Call, 'world'>, captain: Captain) =>
  ownBookings(call, captain)
    .filter(({ status }) => status === 'completed')
    .map(({ at, km, minutes, fare }) => ({ at, km, minutes, net: fare * (1 - COMMISSION / 100) }));

/** By the clocks of Amman, without a zone: the app shows such a time as it is written. */
export const localTime = (at: number): string =>
  new Date(at + 3 * 3600_000).toISOString().slice(0, 19).replace('T', ' ');

const location = ({ at: [latitude, longitude] }: Place) => ({
  latitude: String(latitude),
  longitude: String(longitude),
});

function bookingReply(booking: Booking) {
  const { client, fare, discount, promoCode } = booking;
  const [service] = SERVICES;
  return {
    id: booking.id,
    client_id: client.id,
    client: { id: client.id, user_id: client.id + 1000 },
    client_name: client.name,
    client_phone: `9627950${String(client.id).padStart(5, '0')}`,
    client_rating: client.rating,
    personal_photo: 'NONE',
    status_start_trip: booking.status === 'completed' ? 1 : 0,
    payment_method: booking.payment,
    amount: fare,
    original_amount: fare,
    new_amount: Number((fare - discount).toFixed(2)),
    discount_amount: discount,
    promo_code: promoCode || null,
    // The platform pays the captain what a promotion takes from the fare.
    captain_amount_promotion: discount,
    from: booking.from.name,
    to: booking.to.name,
    start_date: localTime(booking.at),
    end_date: localTime(booking.at + booking.minutes * 60_000),
    category: service && { id: service.id, name: service.name, image: `services/${service.id}.svg` },
    pickup_location: location(booking.from),
    destination: location(booking.to),
    statusBook: booking.status,
    created_at: localTime(booking.at - 4 * 60_000),
    updated_at: localTime(booking.at),
  };
}

const captainReply = (captain: Captain) => ({
  ...userReply(captain),
  id: captain.profileId,
  user_id: captain.id,
  wallet: undefined,
  captain: undefined,
  plateNumber: '20-48213',
  vehicleCoding: 'AM-1042',
  brand: { id: 4, category_id: 1, brand: 'Toyota' },
  car_model: { id: 12, car_id: 4, model_name: 'Corolla', total: String(COMMISSION) },
  manufacture_year: { id: 9, model_car_id: 12, manufacture_year: '2021' },
  colorCarModel: { id: 2, model_car_id: 12, color_name: 'أبيض', photo: [] },
  rating: '4.9',
});

export function answerBookings(sandbox: Sandbox): void {
  const item = (captain: Captain) => (booking: Booking) => ({
    captain: captainReply(captain),
    booking: bookingReply(booking),
  });
  sandbox.on(
    'GET',
    '/api/booking',
    signedIn((call, captain) => {
      const newestFirst = ownBookings(call, captain).toSorted((a, b) => b.at - a.at);
      return good(newestFirst.map(item(captain)));
    }),
  );
  sandbox.on(
    'GET',
    '/api/booking/show/:id',
    signedIn((call, captain) => {
      const booking = ownBookings(call, captain).find(({ id }) => String(id) === call.params.id);
      return booking ? good(item(captain)(booking)) : refused('الرحلة غير موجودة', 404);
    }),
  );
}
