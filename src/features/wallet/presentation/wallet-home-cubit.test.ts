/*
 * Runs the wallet's cubit on its real use cases, repository, data source and preferences; only the
 * network's `get` is faked. Each test keeps a wallet on the phone, decides what `get` answers, and
 * then compares the states that were emitted with what the preferences hold afterwards. Together
 * they cover the order of kept and fetched balances, failures, a change of captain and answers
 * that overtake each other.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { NetworkFailure } from '../../../core/network/failures';
import type { NetworkService } from '../../../core/network/network-client';
import { Logger } from '../../../core/platform/logger';
import { AppPreferences } from '../../../core/storage/app-preferences';
import { clearStore } from '../../../core/storage/kv';
import { WalletRemoteDataSource } from '../data/wallet-remote-data-source';
import { WalletRepositoryImpl } from '../data/wallet-repository-impl';
import { GetTransferHistoryUseCase, GetWalletBalanceUseCase } from '../domain/wallet-use-cases';
import { WalletHomeCubit, type WalletHomeState } from './wallet-home-cubit';

const OFFLINE = new NetworkFailure('No internet connection');
const profile = (amount: string, movements = 0) => ({
  data: { wallet: { amount, wallet_transactions: Array(movements).fill({ type: 'deposit', amount: 1 }) } },
});

/**
 * Builds a fresh cubit over a captain with id 881, whose kept wallet is `stored`. The preferences
 * are opened before anything is saved to them.
 */
async function wallet(stored?: object) {
  const logger = new Logger();
  const preferences = new AppPreferences(logger);
  await preferences.init();
  if (stored) await preferences.saveUserModel({ id: 881, wallet: stored });
  const get = vi.fn();
  const repository = new WalletRepositoryImpl(new WalletRemoteDataSource({ get } as unknown as NetworkService));
  const cubit = new WalletHomeCubit(
    new GetWalletBalanceUseCase(repository),
    new GetTransferHistoryUseCase(repository),
    preferences,
    logger,
  );
  const seen: unknown[] = [];
  // A loaded state is noted as its balance and any other by its short name, so a whole run reads
  // like ['Loading', 12.5, -1].
  cubit.listen((state: WalletHomeState) =>
    seen.push(state.kind === 'WalletHomeLoaded' ? state.wallet.balance : state.kind.replace('WalletHome', '')),
  );
  return { cubit, preferences, get, seen };
}

// Without this, a balance kept by one test could be what the next one starts from.
beforeEach(() => clearStore('prefs'));

test('shows the kept balance, then the one of the backend, which is kept in its place', async () => {
  const { cubit, preferences, get, seen } = await wallet({ amount: '12.5', wallet_code: 'W1' });
  get.mockResolvedValue(profile('-1', 6));
  await cubit.loadWalletBalance();
  // The reply carries six movements, of which the cubit shows four. It has no wallet code, and the
  // kept 'W1' must survive that.
  expect(seen).toEqual(['Loading', 12.5, -1]);
  expect(cubit.state).toMatchObject({ recentTransactions: { length: 4 } });
  expect(preferences.getWalletData()).toEqual({ amount: '-1.0', wallet_code: 'W1' });

  // What is kept never takes the place of what the backend told.
  const reload = cubit.loadWalletBalance();
  // Checked before the reload is awaited: had the kept balance been shown again, the list would be
  // empty at this moment.
  expect(cubit.state).toMatchObject({ recentTransactions: { length: 4 } });
  await reload;
});

test.each([
  ['a lost connection', OFFLINE],
  ['a reply without a balance', { status: false, message: 'Try later' }],
])('%s writes nothing, so that a debt stays one', async (_case, reply) => {
  const { cubit, preferences, get, seen } = await wallet({ amount: '-5.0' });
  get.mockImplementation(() => (reply instanceof Error ? Promise.reject(reply) : Promise.resolve(reply)));
  await cubit.loadWalletBalance();
  // The kept balance is on screen, so this failure stays silent. The refresh below replaces it
  // with 'Loading' first, and therefore ends in 'Error'.
  expect(seen).toEqual(['Loading', -5]);
  await cubit.refreshBalance();
  expect(seen).toEqual(['Loading', -5, 'Loading', 'Error']);
  expect(preferences.getWalletBalance()).toBe('-5.0');
});

test('an answer for an earlier captain is neither shown nor written', async () => {
  const { cubit, preferences, get, seen } = await wallet({ amount: '3.0' });
  get.mockImplementation(async () => {
    // The captain changes while the request is under way. The cubit noted 881 before asking and
    // finds 882 afterwards, so it drops the 24.5.
    await preferences.saveUserModel({ id: 882, wallet: { amount: '-9.0' } });
    return profile('24.5');
  });
  await cubit.loadWalletBalance();
  expect(seen).toEqual(['Loading', 3]);
  expect(preferences.getWalletBalance()).toBe('-9.0');
});

test('an older answer does not replace a newer one', async () => {
  const { cubit, get, preferences } = await wallet({});
  const answers: ((reply: unknown) => void)[] = [];
  get.mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  // Both requests are now open: the load has turn 1 and the refresh turn 2.
  const both = [cubit.loadWalletBalance(), cubit.refreshBalance()];
  // Later calls, made once a balance is in, resolve at once instead of joining `answers` and
  // hanging.
  get.mockResolvedValue(profile('0'));
  answers[1]?.(profile('20'));
  await both[1];
  // Turn 2 has already been answered, so turn 1 counts as late and 20 stays.
  answers[0]?.(profile('24.5'));
  await both[0];
  expect(cubit.state).toMatchObject({ wallet: { balance: 20 } });
  expect(preferences.getWalletBalance()).toBe('20.0');
});
