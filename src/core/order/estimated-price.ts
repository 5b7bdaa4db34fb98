const PEAK_HOURS = [7, 8, 9, 17, 18, 19];
const SHORT_TRIP = 5;

/** The fare in dinars, to the nearest half, for a distance in km. Rush hours and short trips cost more. */
export function calculateEstimatedPrice(distance: number, startPrice: number, pricePerKm: number): number {
  const peak = PEAK_HOURS.includes(new Date().getHours()) ? 1.3 : 1;
  const short = distance <= SHORT_TRIP ? 1.2 : 1;
  return Math.round((startPrice + distance * pricePerKm) * peak * short * 2) / 2;
}
