/*
 * Answers the requests of the captain's home screen: online state, services, range, earnings and a
 * map of demand. Each handler runs behind signedIn and receives the captain's Shift, which is
 * created at his first request and kept per world. The PUT and POST handlers change that object in
 * place, so later reads see the change without a separate save. Earnings come from the captain's
 * fares, and the demand is a fixed pattern laid around the position asked about.
 */
import { type Captain, signedIn } from './auth.ts';
import { faresOf } from './bookings.ts';
import { TARIFF } from './rides/tariff.ts';
import { type Call, good, refused, type Sandbox } from './sandbox.ts';
import { answerServicePictures, SERVICES } from './services.ts';
import { perWorld } from './world.ts';

/** A captain's shift, as the backend sees it. */
export interface Shift {
  isOnline: boolean;
  /** Kilometres. */
  range: number;
  /** The ids of the services that he has switched on. */
  services: Set<number>;
}

/**
 * Keyed by the captain's id, whereas the replies name him by his profileId.
 */
const shiftsOf = perWorld<Map<number, Shift>>(() => new Map());

/** A captain starts online: the app shows a first sign-in so, without telling the backend. */
export function shiftOf({ world }: Pick<Call, 'world'>, { id }: Captain): Shift {
  // Returns the stored object itself, not a copy; the handlers below rely on that when they write
  // to it.
  const shifts = shiftsOf(world);
  const known = shifts.get(id);
  if (known) return known;
  const shift: Shift = { isOnline: true, range: 5, services: new Set([1, 2]) };
  shifts.set(id, shift);
  return shift;
}

const DATE = '2026-01-15T08:00:00.000000Z';

/**
 * Lists the whole of SERVICES, whether switched on or not; the status in pivot, 1 or 0, tells them
 * apart.
 */
const servicesReply = (captain: Captain, { services }: Shift) =>
  SERVICES.map(({ id, name, price }) => ({
    id,
    name,
    image: `services/${id}.svg`,
    start_price: price,
    start_price_of_kilo: TARIFF.perKm.toFixed(2),
    price,
    created_at: DATE,
    updated_at: DATE,
    pivot: {
      captain_id: captain.profileId,
      category_id: id,
      status: services.has(id) ? 1 : 0,
      created_at: DATE,
      updated_at: DATE,
    },
  }));

/**
 * The range goes out as text with two decimals, so 5 becomes "5.00".
 */
const rangeReply = ({ profileId }: Captain, { range }: Shift) => ({
  rangeKm: {
    id: profileId,
    captain_id: profileId,
    is_active: 1,
    range_km: range.toFixed(2),
    created_at: DATE,
    updated_at: DATE,
  },
});

/** Where people ask for rides, as metres east and north of the captain. */
const DEMAND = [
  [420, 310],
  [510, 260],
  [-640, 480],
  [-300, -720],
  [980, -350],
  [1240, 890],
  [-1500, 150],
  [150, 1380],
] as const;

function heatmap({ query }: Call) {
  const [latitude, longitude] = [Number(query.lat), Number(query.lng)];
  // Number('') is 0, so empty values are caught before the conversion counts. The sum is finite
  // only if both numbers are, so one test covers the two.
  if (!query.lat || !query.lng || !Number.isFinite(latitude + longitude)) return refused('lat and lng are needed', 422);
  // A degree of latitude is about 111,320 metres, and one of longitude shrinks with the cosine of
  // the latitude. At latitude 60 it is half as long, so 420 metres east add about 0.007546
  // degrees.
  const clients = DEMAND.map(([east, north], id) => ({
    id: id + 1,
    lat: (latitude + north / 111_320).toFixed(6),
    lng: (longitude + east / (111_320 * Math.cos((latitude * Math.PI) / 180))).toFixed(6),
  }));
  return good({ clients });
}

function netProfit(call: Call, captain: Captain) {
  const fares = faresOf(call, captain);
  // The windows roll back from now: one day means the last 24 hours, not since midnight. The
  // totals below count the fares of any age.
  const profit = (days: number) => {
    const since = Date.now() - days * 24 * 3600_000;
    const sum = fares.filter(({ at }) => at >= since).reduce((total, { net }) => total + net, 0);
    return Number(sum.toFixed(2));
  };
  return good({
    total_trips: fares.length,
    total_distance_km: Number(fares.reduce((total, { km }) => total + km, 0).toFixed(1)),
    total_duration_hours: Number((fares.reduce((total, { minutes }) => total + minutes, 0) / 60).toFixed(1)),
    daily_profit: profit(1),
    weekly_profit: profit(7),
    monthly_profit: profit(30),
  });
}

export function answerHome(sandbox: Sandbox): void {
  // Registers a handler that needs a signed-in captain and hands it his shift as well, so no
  // handler has to look it up.
  const on = (method: string, path: string, answer: (call: Call, captain: Captain, shift: Shift) => object) =>
    sandbox.on(
      method,
      path,
      signedIn((call, captain) => answer(call, captain, shiftOf(call, captain))),
    );

  on('PUT', '/api/active-account/:online', ({ params }, _captain, shift) => {
    // The path gives text, and Boolean('false') would be true, so the two words are compared
    // exactly.
    if (params.online !== 'true' && params.online !== 'false') return refused('Unknown status', 422);
    shift.isOnline = params.online === 'true';
    return good({ is_active: shift.isOnline });
  });
  on('GET', '/api/captain/getNetProfit', netProfit);
  on('GET', '/api/captain/heatmap', heatmap);

  on('GET', '/api/services', (_call, captain, shift) =>
    good({ captain: { id: captain.profileId, categories: servicesReply(captain, shift) } }),
  );
  on('PUT', '/api/status-service-captain', ({ body }, captain, { services }) => {
    const id = Number(body.category_id);
    // Checked before the set is touched, so it never holds an id that SERVICES lacks. A missing
    // category_id becomes NaN, which equals no id.
    if (!SERVICES.some((service) => service.id === id)) return refused('هذه الخدمة غير متاحة لمركبتك');
    // Only the boolean true switches a service on; other values, the text "true" among them,
    // switch it off. Repeating a request changes nothing.
    if (body.status === true) services.add(id);
    else services.delete(id);
    return good({ captain_id: captain.profileId, category_id: id, status: services.has(id) }, 'تم تحديث الخدمة');
  });

  on('GET', '/api/captain/distance/show', (_call, captain, shift) => good(rangeReply(captain, shift)));
  on('POST', '/api/captain/distance/store', ({ body }, captain, shift) => {
    const range = Number(body.range_km);
    // Written as a negation so that NaN is refused too; range <= 0 would let it through.
    if (!(range > 0)) return refused('range_km must be above 0', 422);
    shift.range = range;
    return good(rangeReply(captain, shift));
  });
  answerServicePictures(sandbox);
}
