import { useEffect } from 'react';
import { orderRequest, startRides } from '#order-request';
import { useCubit } from '../../../core/cubit/use-cubit';
import { PusherCubit } from '../../../core/realtime/pusher-cubit';

export function MainNavigationScreen() {
  useCubit(PusherCubit, (cubit) => void cubit.initializePusher());
  useEffect(() => {
    void orderRequest.load().then(startRides);
  }, []);
  return <p className="p-24">home</p>;
}
