/*
 * Requests the settings and sorts the reply into settings, maintenance or failure. `ask` does the
 * network call, `getSettings` judges the shape of what came back, and `readSettings` maps the
 * fields.
 */
import { isObject, textOf } from '../../../core/format/json';
import { textOfError } from '../../../core/network/attempt';
import { MaintenanceFailure, ServerFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import type { SettingsEntity } from '../domain/settings-entity';
import { readSettings } from './settings-model';

const MAINTENANCE = 'Maintenance mode is active. Please try again later.';

export class SettingsRemoteDataSource {
  constructor(private readonly network: NetworkService) {}

  async getSettings(): Promise<SettingsEntity> {
    const reply = await this.ask();
    if (reply === undefined || reply === null) throw new ServerFailure('Failed to get settings');
    // A bare list has no `status` field, so it cannot announce maintenance and is read straight
    // away.
    if (Array.isArray(reply)) return readSettings(reply);
    if (!isObject(reply)) throw new ServerFailure('Invalid response format');
    // The same reply is the maintenance switch: only the boolean false closes the app.
    if (reply.status === false) throw new MaintenanceFailure(textOf(reply.message) ?? MAINTENANCE);
    // Wrapped and bare settings give the same entity: `{ data: { name: 'A' } }` and `{ name: 'A'
    // }` both end with the app name "A".
    return readSettings(reply.data ?? reply);
  }

  private async ask(): Promise<unknown> {
    try {
      return await this.network.get('/setting');
    } catch (error) {
      // Whatever the request throws leaves here as a ServerFailure, so it cannot be taken for
      // maintenance.
      throw new ServerFailure(textOfError(error));
    }
  }
}
