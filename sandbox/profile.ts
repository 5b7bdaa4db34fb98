/*
 * Answers the signed-in captain's calls to read and to edit his profile. Both routes end in
 * profileReply, which lays the captain's stored data over a fixed city, car and rating, so an edit
 * returns the same shape as a read.
 */
import { type Captain, signedIn, userReply } from './auth.ts';
import { faresOf } from './bookings.ts';
import { type Call, good, refused, type Sandbox } from './sandbox.ts';
import { movementsReply } from './wallet.ts';

function profileReply(call: Call, captain: Captain) {
  const user = userReply(captain);
  // Counted once and put in the reply twice, at the top and inside "captain", so the two figures
  // agree.
  const trips = faresOf(call, captain).length;
  return {
    ...user,
    wallet_balance: captain.wallet.amount,
    city: { id: 1, name: 'عمّان' },
    rating: '4.9',
    trips,
    wallet: { ...user.wallet, wallet_transactions: movementsReply(call, captain) },
    captain: {
      ...user.captain,
      vehicle_coding: 'AM-1042',
      car: { id: 4, brand: 'Toyota' },
      model_car: { id: 12, model_name: 'Corolla' },
      manufacture_year: { id: 9, manufacture_year: '2021' },
      color_car_model: { id: 2, color_name: 'أبيض' },
      categories: [{ id: 1, name: { ar: 'مشاوير', en: 'Rides' } }],
      rating: '4.9',
      trips,
    },
  };
}

function editProfile(call: Call, captain: Captain) {
  const { name, email, phone } = call.body;
  // One blank or non-string field, such as a phone of "  ", refuses the whole edit and leaves the
  // captain as he was.
  if (![name, email, phone].every((text) => typeof text === 'string' && text.trim())) {
    return refused('الاسم والبريد والهاتف مطلوبة', 422);
  }
  // Changes the captain object in place, before profileReply builds the answer from it.
  Object.assign(captain, { name, email, phone });
  return good(profileReply(call, captain), 'تم حفظ التعديلات');
}

export function answerProfile(sandbox: Sandbox): void {
  sandbox.on(
    'GET',
    '/api/get-profile',
    signedIn((call, captain) => good(profileReply(call, captain))),
  );
  sandbox.on('PUT', '/api/edit-profile', signedIn(editProfile));
}
