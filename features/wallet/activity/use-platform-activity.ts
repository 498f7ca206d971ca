/*
 * Connects the activity controller to a page. The hook keeps one controller and one wheel angle
 * for each mounted page, tells the controller when the page gains or loses focus or the app
 * returns to the front, and hands its state and actions to the view. The draw requests live
 * outside the hook, so their guard against parallel draws spans every page.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { Animated, AppState, Easing } from 'react-native';

import { accountSessionGuard as account } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { platformStorage } from '@/core/platform/keyed-storage';
import { randomUuid } from '@/core/platform/random-uuid';
import { watchReducedMotion } from '@/core/platform/reduced-motion';
import { serviceClock } from '@/core/realtime/service-clock';
import { useStore } from '@/core/store';
import { promptLoginFor } from '@/shell/access/failures';
import { useNativeDriver } from '@/ui/native-driver';

import * as calls from '../api';
import { PLATFORM_ACTIVITY_LAYOUT, type PlatformActivityMode } from './constants';
import { type ActivityMeans, createPlatformActivity } from './controller';
import { createPlatformDrawRequests } from './draw-requests';

/** The activity's days are the service's. */
const { now } = serviceClock;

/** One for all pages, so that two of them cannot draw side by side. */
const platformDrawRequests = createPlatformDrawRequests({
  calls,
  account,
  readSession,
  storage: platformStorage,
  newRequestId: randomUuid,
  now,
});

const wheelOf = (rotation: Animated.Value): ActivityMeans['wheel'] => ({
  // The callback of `start` also runs when the animation is stopped, so `stop` releases a caller
  // that is waiting for the spin.
  spinTo: (toValue) =>
    new Promise((resolve) => {
      Animated.timing(rotation, {
        toValue,
        duration: PLATFORM_ACTIVITY_LAYOUT.animationMs,
        easing: Easing.out(Easing.cubic),
        useNativeDriver,
      }).start(() => resolve());
    }),
  setTo: (angle) => rotation.setValue(angle),
  stop: () => rotation.stopAnimation(),
});

/** `rotation` is the wheel's angle in degrees. It never wraps. */
export function usePlatformActivity(mode: PlatformActivityMode) {
  // The initialiser runs once, so the angle survives renders and a change of mode.
  const [rotation] = useState(() => new Animated.Value(0));
  // A new mode builds a new controller. The effects below depend on it and are then cleaned up and
  // run again.
  const activity = useMemo(
    () =>
      createPlatformActivity(mode, {
        calls,
        draws: platformDrawRequests,
        wheel: wheelOf(rotation),
        account,
        now,
        promptLoginFor,
      }),
    [mode, rotation],
  );

  // What the watcher returns serves as the effect's cleanup. The method is passed on its own and
  // therefore must not rely on `this`.
  useEffect(() => watchReducedMotion(activity.setMotionReduced), [activity]);
  useFocusEffect(
    useCallback(() => {
      activity.focus();
      const foreground = AppState.addEventListener('change', (status) => {
        // The event also reports the way into the background; only the return to 'active' matters
        // here.
        if (status === 'active') activity.reloadIfIdle();
      });
      // Runs on loss of focus as well as on unmounting, so a page hidden behind another does not
      // react to the app coming forward.
      return () => {
        foreground.remove();
        activity.blur();
      };
    }, [activity]),
  );

  const { reload, submitCheckin, submitDraw, closeDialog, drawAgain } = activity;
  // The state is spread first, so the angle and the actions win over any state field of the same
  // name.
  return { ...useStore(activity.state), rotation, reload, submitCheckin, submitDraw, closeDialog, drawAgain };
}

export type PlatformActivity = ReturnType<typeof usePlatformActivity>;
