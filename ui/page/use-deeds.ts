import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';

import { type Deeds, type End, type OnShow, createDeeds } from '@/core/deeds';
import { useStore } from '@/core/store';

import { toastFailure } from '../overlay/failure-toast';
import { showAppToast } from '../overlay/toast';

/** Silent where a success has no words. */
export const toastEnd = (end: End) =>
  end.is === 'done' ? showAppToast({ type: 'success', message: end.text }) : toastFailure(end.error, end.text);

/**
 * What the user sets going on a screen, one thing at a time; `running` names it for the buttons. Null stands for a
 * screen that shows nothing of what its deeds change. `shared` outlives the screen: the next one finds it running.
 */
export function useDeeds<Name extends string = string>(
  onShow: OnShow | null,
  shared?: Deeds<Name>,
): [running: Name | null, run: Deeds<Name>['run']] {
  const [deeds] = useState(() => shared ?? createDeeds<Name>(toastEnd));
  const latest = useRef(onShow);
  useEffect(() => {
    latest.current = onShow;
  });
  useFocusEffect(useCallback(() => deeds.attend(() => latest.current), [deeds]));
  return [useStore(deeds).running, deeds.run];
}
