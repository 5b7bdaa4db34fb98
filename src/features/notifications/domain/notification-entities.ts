/*
 * A notification as the app uses it, read-only and without optional fields.
 */
import type { Json } from '../../../core/format/json';

export interface AppNotification {
  readonly id: string;
  readonly title: string;
  readonly body: string;
  readonly createdAt: Date;
  readonly data: Json;
}
