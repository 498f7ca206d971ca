/*
 * Ties a prize desk to the life of a component: it builds the desk from its subject and the app's
 * services, starts it on mount and stops it on unmount. Another venue, account or view gets a desk
 * of its own, and the old one is stopped before the new one starts.
 */
import { useEffect, useMemo } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { platformStorage } from '@/core/platform/keyed-storage';
import { preloadPicker } from '@/core/platform/pick-picture';
import { randomUuid } from '@/core/platform/random-uuid';
import * as calls from '@/features/home-netbar/api';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';

import { OWNER_HUB } from '../panel';
import { choosePublicPicture } from '../public-picture';
import { type Desk, type DeskMeans, type DeskSubject, createDesk } from './desk';

const means: DeskMeans = {
  calls,
  storage: platformStorage,
  account: accountSessionGuard,
  newRequestId: randomUuid,
  choosePicture: choosePublicPicture,
  toast: showAppToast,
  askForLogin: () => showGlobalLoginPrompt(OWNER_HUB),
};

export function useDesk({ venueId, accountKey, view }: DeskSubject): Desk {
  // Depends on the three values, not on the subject object: a caller that passes a fresh object at
  // each render would otherwise get a new desk each time.
  const desk = useMemo(() => createDesk({ venueId, accountKey, view }, means), [venueId, accountKey, view]);
  useEffect(() => {
    if (view !== 'redeem') preloadPicker();
    desk.start();
    // Handed over as a bare function, so `stop` must work without `this`.
    return desk.stop;
  }, [desk, view]);
  return desk;
}
