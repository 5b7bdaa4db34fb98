/*
 * Wraps the remote calls in attemptTyped, so that a thrown error reaches the callers as a failed
 * Result.
 */
import { attemptTyped } from '../../../core/network/typed-failures';
import type { NotificationsRepository } from '../domain/notifications-repository';
import type { NotificationsRemoteDataSource } from './notifications-remote-data-source';

export class NotificationsRepositoryImpl implements NotificationsRepository {
  constructor(private readonly remote: NotificationsRemoteDataSource) {}

  /**
   * Passed as a function, so that the request starts inside attemptTyped.
   */
  saveFcmToken = (token: string) => attemptTyped(() => this.remote.saveFcmToken(token));
  getUnreadNotifications = () => attemptTyped(() => this.remote.getUnreadNotifications());
}
