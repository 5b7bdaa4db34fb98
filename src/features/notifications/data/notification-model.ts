/*
 * Turns the backend's reply into notifications, looking for a field in the inner data first and in
 * the outer item after that.
 */
import { dateTimeOf } from '../../../core/format/date-times';
import { firstOf, type Json, objectOf, Reader, textOf } from '../../../core/format/json';
import type { AppNotification } from '../domain/notification-entities';

/** The backend puts most of a notification into its inner "data". */
function readNotification(item: Json): AppNotification {
  const inner = objectOf(item.data) ?? {};
  // A text that is no date, such as "yesterday", ends as the present time below.
  const createdAt = inner.created_at ?? firstOf(item, ['created_at', 'createdAt']);
  return {
    id: textOf(item.id) ?? String(Date.now()),
    title: textOf(firstOf(inner, ['name', 'title']) ?? item.title) ?? 'Varno',
    body: textOf(firstOf(inner, ['customMessage', 'body']) ?? item.body) ?? '',
    createdAt: dateTimeOf(textOf(createdAt)) ?? new Date(),
    data: Object.keys(inner).length > 0 ? inner : item,
  };
}

export function readNotifications(reply: unknown): AppNotification[] {
  // A reply without a list gives no notifications, but one entry that is no object makes the whole
  // reading fail.
  const items = Reader.of(reply, 'reply').listOrNone('data') ?? [];
  return items.map((item) => readNotification(Reader.of(item, 'data[]').source));
}
