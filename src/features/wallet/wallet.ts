import { Feature } from '../../core/navigation/feature';

export type { TransferEntity, WalletBalanceEntity } from './domain/wallet-entities';
export { WalletHomeCubit, type WalletHomeState } from './presentation/wallet-home-cubit';

/** The captain's money with the platform. */
export const walletFeature = new Feature('wallet', () => import('./wallet-module'));
