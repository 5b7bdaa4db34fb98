/*
 * Gives both notification operations the common UseCase shape and passes them straight to the
 * repository, whose Result comes back unchanged.
 */
import type { NoParams, UseCase } from '../../../core/network/result';
import type { TypedFailure } from '../../../core/network/typed-failures';
import type { AppNotification } from './notification-entities';
import type { NotificationsRepository } from './notifications-repository';

export interface SaveFcmTokenParams {
  readonly token: string;
}

export class SaveFcmTokenUseCase implements UseCase<void, SaveFcmTokenParams, TypedFailure> {
  constructor(private readonly repository: NotificationsRepository) {}

  /**
   * An arrow field, so it keeps its `this` when it is handed on as a plain function.
   */
  call = ({ token }: SaveFcmTokenParams) => this.repository.saveFcmToken(token);
}

export class GetNotificationsUseCase implements UseCase<AppNotification[], NoParams, TypedFailure> {
  constructor(private readonly repository: NotificationsRepository) {}

  /**
   * The parameter is there for the shape alone.
   */
  call = (_params: NoParams) => this.repository.getUnreadNotifications();
}
