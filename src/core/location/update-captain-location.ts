/*
 * Sends one position to the backend, with the coordinates and both ids in the query of a GET.
 * `call` runs `send` through `named` and `attempt`, and inside `send` the stored ids decide which
 * path is asked first and whether a second one is tried.
 */
import { realText } from '../format/numbers';
import type { GeoPoint } from '../map/geometry';
import { ApiEndpoints } from '../network/api-endpoints';
import { attempt, named } from '../network/attempt';
import type { Failure } from '../network/failures';
import type { NetworkService } from '../network/network-client';
import type { Result, UseCase } from '../network/result';
import type { AppPreferences } from '../storage/app-preferences';

export type UpdateCaptainLocationParams = GeoPoint;

/** Tells the backend where the signed-in captain is. The call is a GET, though it changes something. */
export class UpdateCaptainLocationUseCase implements UseCase<void, UpdateCaptainLocationParams, Failure> {
  constructor(
    private readonly network: NetworkService,
    private readonly preferences: AppPreferences,
  ) {}

  call(place: UpdateCaptainLocationParams, signal?: AbortSignal): Promise<Result<void, Failure>> {
    return attempt(() => named('Failed to update captain location: ', () => this.send(place, signal)));
  }

  private async send({ latitude, longitude }: GeoPoint, signal?: AbortSignal): Promise<void> {
    // `??` moves on only from a missing id, so a stored 0 would still be used.
    const userId = this.preferences.getUserId() ?? this.preferences.getCaptainUserId();
    const captainId = this.preferences.getCaptainProfileId() ?? this.preferences.getCaptainId();
    const pathId = userId ?? captainId;
    if (pathId === undefined) throw new Error('User ID not found');

    const queryParameters = {
      latitude: realText(latitude),
      longitude: realText(longitude),
      captain_id: captainId,
      user_id: userId,
    };
    // Both tries carry the same query; only the id in the path differs.
    const sendTo = (id: number) =>
      this.network.get(ApiEndpoints.updateCaptainLocation(String(id)), { queryParameters, signal });
    try {
      // With user 7 and captain 12, path 7 is tried first and 12 after an error of whatever kind.
      // With no user id the path is 12 already, so the error goes straight out, as it does once
      // the caller has aborted. If the second try fails too, its error replaces the first.
      await sendTo(pathId);
    } catch (error) {
      // Some accounts are known here by the id of the captain's profile only.
      if (captainId === undefined || captainId === pathId || signal?.aborted) throw error;
      await sendTo(captainId);
    }
  }
}
