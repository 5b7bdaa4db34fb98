/** Why a request could not be accepted, as the backend's words tell it. */
export type AcceptFailure =
  | { kind: 'cancelledByClient' }
  /** The captain owes the platform money; the amount as it was written, "0" when none was. */
  | { kind: 'paymentDue'; amount: string }
  | { kind: 'accountDisabled' }
  | { kind: 'connection' }
  | { kind: 'other'; message: string };

const CANCELLED = ['إلغاؤه', 'cancelled', 'cancel'];
const DUE = ['pay', 'amount due', 'wallet', 'balance', 'رصيد', 'دفع', 'المبلغ'];
const DISABLED = ['block', 'disable', 'suspend', 'تعطيل', 'حظر', 'توقيف'];
const CONNECTION = ['timeout', 'connection', 'pusher', 'socket', 'network', 'خادم', 'اتصال', 'انترنت', 'إنترنت'];

export function acceptFailureOf(text: string): AcceptFailure {
  const [message = '', named] = text.split('||amount:').map((piece) => piece.trim());
  const lower = message.toLowerCase();
  const says = (words: readonly string[]) => words.some((word) => lower.includes(word));
  if (CANCELLED.some((word) => message.includes(word))) return { kind: 'cancelledByClient' };
  if (says(DUE)) return { kind: 'paymentDue', amount: named || message.match(/\d+\.?\d*/)?.[0] || '0' };
  if (says(DISABLED)) return { kind: 'accountDisabled' };
  if (says(CONNECTION)) return { kind: 'connection' };
  return { kind: 'other', message };
}
