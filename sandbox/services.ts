/*
 * Holds the list of services and serves a picture of each as SVG under /public/services. picture
 * joins a service's colour and drawing, and answerServicePictures registers one GET route per
 * service. The data is fixed when the module loads and is the same in every world.
 */
import { TARIFF } from './rides/tariff.ts';
import type { Sandbox } from './sandbox.ts';

interface Service {
  id: number;
  name: { ar: string; en: string };
  price: string;
  color: string;
  /** Lines of a drawing on a field of 24 by 24. */
  drawing: string;
}

/**
 * Each argument is the outline of one path element. The strings go into the SVG unescaped, so they
 * must not contain double quotes.
 */
const lines = (...paths: string[]): string => paths.map((path) => `<path d="${path}"/>`).join('');

/**
 * The id is part of the picture's address. The category in the ride replies names
 * 'services/1.svg', so Rides has to keep id 1.
 */
export const SERVICES: readonly Service[] = [
  {
    id: 1,
    name: { ar: 'مشاوير', en: 'Rides' },
    price: TARIFF.start.toFixed(2),
    color: '#f59e0b',
    drawing: lines(
      'm21 8-2 2-1.5-3.7A2 2 0 0 0 15.6 5H8.4a2 2 0 0 0-1.9 1.3L5 10 3 8',
      'M7 14h.01M17 14h.01M5 18v2M19 18v2',
      'M5 10h14a2 2 0 0 1 2 2v4a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-4a2 2 0 0 1 2-2z',
    ),
  },
  {
    id: 2,
    name: { ar: 'توصيل طرود', en: 'Deliveries' },
    price: '1.00',
    color: '#0ea5e9',
    drawing: lines('m3.3 7 8.7 5 8.7-5M12 22V12M7.5 4.3l9 5.1', 'M12 2l8.7 5v10L12 22l-8.7-5V7z'),
  },
  {
    id: 3,
    name: { ar: 'غسيل سيارات', en: 'Car wash' },
    price: '4.00',
    color: '#14b8a6',
    drawing: lines('M12 3c1 4 6 6.5 6 11a6 6 0 0 1-12 0c0-4.5 5-7 6-11z', 'M9.5 15a2.5 2.5 0 0 0 2.5 2.5'),
  },
  {
    id: 4,
    name: { ar: 'صيانة على الطريق', en: 'Roadside repair' },
    price: '5.00',
    color: '#8b5cf6',
    drawing: lines(
      'M14.7 6.3a1 1 0 0 0 0 1.4l1.6 1.6a1 1 0 0 0 1.4 0l3.1-3.1a6 6 0 0 1-7.3 7.3l-7.9 7.9a2.1 2.1 0 0 1-3-3l7.9-7.9a6 6 0 0 1 7.3-7.3z',
    ),
  },
  {
    id: 5,
    name: { ar: 'ونش', en: 'Towing' },
    price: '12.00',
    color: '#ef4444',
    drawing: `${lines(
      'M14 18V6a2 2 0 0 0-2-2H4a2 2 0 0 0-2 2v11a1 1 0 0 0 1 1h2M15 18H9',
      'M19 18h2a1 1 0 0 0 1-1v-3.6a1 1 0 0 0-.2-.7L18.3 8.4a1 1 0 0 0-.8-.4H14',
    )}<circle cx="17" cy="18" r="2"/><circle cx="7" cy="18" r="2"/>`,
  },
];

/** Three by two, as the list of services shows them. */
const picture = ({ color, drawing }: Service): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 32"><rect width="48" height="32" fill="${color}"/>` +
  `<g transform="translate(14 6) scale(.84)" fill="none" stroke="#fff" stroke-width="1.8" stroke-linecap="round" stroke-linejoin="round">${drawing}</g></svg>`;

export function answerServicePictures(sandbox: Sandbox): void {
  for (const service of SERVICES) {
    // Drawn once at registration, not on each request. Scaled by .84, the drawing of 24 is about
    // 20 wide and high; moved by 14 and 6, it sits in the middle of the field of 48 by 32.
    const data = picture(service);
    sandbox.on('GET', `/public/services/${service.id}.svg`, () => ({ raw: { type: 'image/svg+xml', data } }));
  }
}
