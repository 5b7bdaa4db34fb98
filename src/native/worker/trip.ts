import { type Json, textOf } from '../../core/format/json';
import { closeAll, show } from './notifications';
import { readTexts } from './texts';

export const TRIP_TAG = 'trip';

/** Stays until the trip ends, and leads back to the app: hidden, it gets no positions. */
export async function startTrip({ title, body }: Json): Promise<void> {
  const { tripPaused } = await readTexts();
  await show(textOf(title) ?? '', {
    tag: TRIP_TAG,
    body: `${textOf(body) ?? ''}\n${tripPaused}`,
    silent: true,
    requireInteraction: true,
  });
}

export const stopTrip = () => closeAll(TRIP_TAG);
