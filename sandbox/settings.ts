/*
 * Answers the calls for the settings and for the app's version policy with fixed data, the same
 * for every world.
 */
import { good, type Sandbox } from './sandbox.ts';

export function answerSettings(sandbox: Sandbox): void {
  sandbox.on('GET', '/api/setting', () =>
    good({
      id: 1,
      name: { ar: 'فارنو', en: 'Varno VIP' },
      email: 'support@example.com',
      phone: '+962 79 000 0100',
      address: 'عمّان، شارع مكة',
      click_company: 'VARNO',
      bank_name: 'البنك التجريبي',
      iban: 'JO00SAND0000000000000000000000',
      account_holder: 'Varno VIP',
    }),
  );
  // Both methods share this function, so they give the same versions.
  const policy = () => good({ type: 'captain', latest_version: '3.0.4', min_version: '3.0.0' });
  sandbox.on('POST', '/api/app-version', policy);
  sandbox.on('GET', '/api/app-version', policy);
}
