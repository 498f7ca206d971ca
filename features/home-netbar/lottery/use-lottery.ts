import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useMemo } from 'react';
import { AppState } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { platformStorage } from '@/core/platform/keyed-storage';
import { randomUuid } from '@/core/platform/random-uuid';
import { watchReducedMotion } from '@/core/platform/reduced-motion';
import { promptLoginFor, tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';

import { checkinNetbar, drawNetbar, getNetbarDrawRecords, getNetbarPoints, getNetbarPool } from '../api';
import { startNetbarDrawMotion } from './draw-motion';
import { type Lottery, type LotteryMeans, type LotterySubject, createLottery } from './lottery';

const LOGIN_RETURN = '/home';

const means: LotteryMeans = {
  calls: { checkinNetbar, drawNetbar, getNetbarDrawRecords, getNetbarPoints, getNetbarPool },
  storage: platformStorage,
  account: accountSessionGuard,
  newRequestId: randomUuid,
  startMotion: startNetbarDrawMotion,
  toast: showAppToast,
  tellFailure: (error, fallback) => tellFailure(error, fallback, LOGIN_RETURN),
  promptLoginFor: (error) => promptLoginFor(error, LOGIN_RETURN),
};

/**
 * Runs only while its screen has focus: behind another one a result would be cleared away unseen. At the next focus its
 * page mounts it anew.
 */
export function useLottery({ venueId, accountKey, recordsOnly, recordsMode }: LotterySubject): Lottery {
  const lottery = useMemo(
    () => createLottery({ venueId, accountKey, recordsOnly, recordsMode }, means),
    [venueId, accountKey, recordsOnly, recordsMode],
  );
  useEffect(() => watchReducedMotion(lottery.setMotionReduced), [lottery]);
  useEffect(() => {
    lottery.start();
    return lottery.stop;
  }, [lottery]);
  useFocusEffect(
    useCallback(() => {
      const front = AppState.addEventListener('change', (is) => is === 'active' && lottery.wake());
      return () => {
        front.remove();
        lottery.stop();
      };
    }, [lottery]),
  );
  return lottery;
}
