/*
 * Runs the reporting service against a stubbed fetch and searches what it sends for private
 * values. These are planted in a request, a breadcrumb, an error and its cause, since each reaches
 * the report by another way. The tables below then check the text rules and the noise filter by
 * themselves.
 */
import { addBreadcrumb, flush } from '@sentry/react';
import { afterAll, expect, test, vi } from 'vitest';
import { cleanText, isNoise } from './crash-report-filter';
import { SentryService } from './sentry-service';

/**
 * Too short for the rule on long keys, so in plain text such as "Refused …" it goes only because
 * the service is given it as a secret.
 */
const TOKEN = 'plain-881-token';

afterAll(() => {
  vi.unstubAllGlobals();
});

test('a report leaves the phone without the token, phone numbers and places, wherever they stood', async () => {
  const sent: string[] = [];
  vi.stubGlobal('fetch', async (url: string, options?: RequestInit) => {
    // Only bodies bound for the report host are kept; the app's own request below just gets an
    // empty answer.
    if (url.includes('reports.example.com')) sent.push(await new Response(options?.body).text());
    return new Response('{}');
  });
  const reports = new SentryService({ read: async () => TOKEN });
  reports.start('https://abc@reports.example.com/1');

  await fetch(`/api/captains/update_location/7?latitude=31.953971&user=0790000001&t=${TOKEN}`, {
    headers: { Authorization: `Bearer ${TOKEN}` },
    body: '{"name":"Samer"}',
    method: 'POST',
  });
  addBreadcrumb({ message: 'called +962 79 000 0002', data: { phone: '1', deep: [{ text: `sent ${TOKEN}` }] } });
  const cause = new Error(`Refused ${TOKEN}`);
  const id = reports.captureException(new Error('No captain with ٠٧٩٠٠٠٠٠٠٣ at the gate', { cause }));
  // Sending happens in the background, so wait up to two seconds before looking.
  await flush(2000);

  const report = sent.join('\n');
  expect(report).toContain(id);
  expect(report).toContain('/api/captains/update_location/7');
  expect(report).toContain('at the gate');
  expect(report).not.toMatch(/plain-881|31\.95|0790000001|79 000 0002|٠٧٩٠|Samer|Bearer/);
});

// The last two rows must stay unchanged: no colon or equals sign follows "access_token", and 48213
// has fewer than seven digits.
test.each([
  ['GET https://x.jo/a/b?phone=12#c failed', 'GET https://x.jo/a/b failed'],
  ['{"access_token":"abc","id":5}', '{"access_token":"•••","id":5}'],
  ['Authorization: Bearer 12|abc', 'Authorization: •••'],
  ['17|Zk3nQ0aVb7LxP2mT9cRwY5sD8fGh1jKe', '17|•••'],
  ['tel:%2B962790000001 or 00962-79-000-0001', 'tel:%2B••• or •••'],
  ['mail to a.b+c@example.com now', 'mail to ••• now'],
  ['"data.access_token" is not a text', '"data.access_token" is not a text'],
  ['Order 48213 was refused (Status: 422)', 'Order 48213 was refused (Status: 422)'],
])('%s → %s', (text, clean) => expect(cleanText(text)).toBe(clean));

// The second row matches only because all exceptions are joined into one text; neither part is
// enough alone.
test.each([
  [[{ type: 'Error', value: 'The GL Context is Unusable now' }], true],
  [[{ value: 'policy_maps_core_dynamite' }, { type: 'GL context lost' }], true],
  [[{ value: 'policy_maps_core_dynamite' }], false],
  [undefined, false],
])('%j is noise: %s', (values, noise) => expect(isNoise({ exception: { values } })).toBe(noise));
