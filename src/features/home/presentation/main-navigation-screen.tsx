import { useEffect } from 'react';
import { useCubit } from '../../../core/cubit/use-cubit';
import { locator } from '../../../core/di/locator';
import { NetworkService } from '../../../core/network/network-client';
import { PusherCubit } from '../../../core/realtime/pusher-cubit';

export function MainNavigationScreen() {
  useCubit(PusherCubit, (cubit) => void cubit.initializePusher());
  // Until the home page has calls of its own, this one notices that the session has ended.
  useEffect(() => {
    const network = locator.get(NetworkService);
    const timer = setInterval(() => network.get('/setting').catch(() => undefined), 5000);
    return () => clearInterval(timer);
  }, []);
  return <p className="p-24">home</p>;
}
