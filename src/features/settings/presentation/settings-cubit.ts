/*
 * Loads the settings and spreads the outcome: the state goes to listeners, the maintenance overlay
 * is shown or dismissed, and the support phone goes to the shared contact. Each load emits
 * SettingsLoading first and then one of success, maintenance or failure. The states carry no data,
 * so a listener takes the values from the `settings` field.
 */
import { Cubit } from '../../../core/cubit/cubit';
import { MaintenanceFailure } from '../../../core/network/failures';
import { noParams } from '../../../core/network/result';
import type { SupportContact } from '../../../core/platform/support-contact';
import type { GlobalOverlayService } from '../../../core/widgets/global-overlay-service';
import type { SettingsEntity } from '../domain/settings-entity';
import type { GetSettingsUseCase } from '../domain/settings-use-cases';

export type SettingsState =
  | { kind: 'SettingsInitial' }
  | { kind: 'SettingsLoading' }
  | { kind: 'SettingsSuccess' }
  | { kind: 'SettingsFailure' }
  | { kind: 'SettingsMaintenanceActive' };

export class SettingsCubit extends Cubit<SettingsState> {
  /** The last settings read. A failed load keeps them, maintenance takes them away. */
  settings?: SettingsEntity;

  constructor(
    private readonly load: GetSettingsUseCase,
    private readonly overlays: GlobalOverlayService,
    private readonly support: SupportContact,
  ) {
    super({ kind: 'SettingsInitial' });
  }

  /** Each outcome is news, also when it is the same again. */
  protected override same(): boolean {
    return false;
  }

  async getSettings(): Promise<void> {
    this.emit({ kind: 'SettingsLoading' });
    const result = await this.load.call(noParams);
    if (result.ok) {
      // Stored before the success state is emitted, because listeners that react to it read this
      // field.
      this.settings = result.value;
      this.support.phone = result.value.supportPhone;
      this.overlays.dismissMaintenanceOverlay();
      this.emit({ kind: 'SettingsSuccess' });
    } else if (result.failure instanceof MaintenanceFailure) {
      this.settings = undefined;
      this.overlays.showMaintenanceOverlay();
      this.emit({ kind: 'SettingsMaintenanceActive' });
    } else {
      // An overlay left by an earlier load is taken down here too, since only a MaintenanceFailure
      // may keep the app covered.
      this.overlays.dismissMaintenanceOverlay();
      this.emit({ kind: 'SettingsFailure' });
    }
  }
}
