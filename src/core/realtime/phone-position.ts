import type { PhonePosition } from '../order/distance-to-captain';

/** The browser keeps its last position itself, so a recent one comes at once. */
export const phonePosition: PhonePosition = {
  current: (timeLimit, accuracy) =>
    new Promise((resolve, reject) => {
      // The browser's own limit does not run while it asks for permission.
      const timer = setTimeout(() => reject(new Error('No position in time')), timeLimit);
      navigator.geolocation.getCurrentPosition(
        ({ coords }) => {
          clearTimeout(timer);
          resolve({ latitude: coords.latitude, longitude: coords.longitude });
        },
        reject,
        { enableHighAccuracy: accuracy === 'high', timeout: timeLimit, maximumAge: 5 * 60 * 1000 },
      );
    }),
};
