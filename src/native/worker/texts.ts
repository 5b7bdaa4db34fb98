import { readValue } from '../../core/storage/kv';

const TEXTS = {
  ar: {
    accept: 'قبول',
    reject: 'رفض',
    orderCancelled: 'أُلغي الطلب',
    orderCancelledBody: 'ألغى العميل الطلب.',
    orderOver: 'انتهى وقت الطلب',
    orderOverBody: 'لم يعد هذا الطلب متاحًا.',
    tripPaused: 'أبقِ التطبيق أمامك حتى يصل موقعك.',
  },
  en: {
    accept: 'Accept',
    reject: 'Reject',
    orderCancelled: 'Request cancelled',
    orderCancelledBody: 'The client has cancelled the request.',
    orderOver: 'Too late for this request',
    orderOverBody: 'It is no longer open.',
    tripPaused: 'Keep the app in front so that your position arrives.',
  },
};

/** The worker's own few texts, in the language of the app. It runs without the app's translations. */
export const readTexts = async () => TEXTS[(await readValue('prefs', 'language_code')) === 'en' ? 'en' : 'ar'];
