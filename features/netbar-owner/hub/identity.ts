import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';

import {
  type AccountReadTicket,
  accountSessionGuard,
  beginAccountSessionRead,
  isAccountSessionReadCurrent,
} from '@/core/account/guard';
import { LoginRequired } from '@/core/errors';
import { type Load, failureText } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getNetbarEnrollmentStatus } from '@/features/home-netbar/api';
import type { NetbarEnrollmentStatus, NetbarOwnerVenue } from '@/features/home-netbar/records';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';

import type { OwnerPanelProps } from '../panel';

export type OwnerIdentity = OwnerPanelProps & { venue: NetbarOwnerVenue };

export function ownerIdentityOf({ application, owner, applicant }: NetbarEnrollmentStatus): OwnerIdentity | null {
  if (application?.status !== 'approved' || !owner || !applicant?.talvo_id) return null;
  if (!Number.isSafeInteger(owner.id) || owner.id < 1) return null;
  return { venue: owner, venueId: owner.id, accountKey: applicant.talvo_id };
}

/** Null while the page is covered. */
type Entry = { status: NetbarEnrollmentStatus; ticket: AccountReadTicket } | null;

const needsLogin = (load: Load<Entry>) => load.is === 'failed' && load.error instanceof LoginRequired;

/** Who runs which venue, read at every focus. There is no identity while it is read, so all panels begin anew. */
export function useOwnerIdentity() {
  const [load, loader] = useLoader<Entry>(accountSessionGuard);
  const askedUnder = useRef<AccountReadTicket>(null);

  const loadOwnerIdentity = useCallback(async () => {
    const ticket = beginAccountSessionRead();
    if (loader.busy && askedUnder.current === ticket) return;
    askedUnder.current = ticket;
    await loader.load('refresh', async () => ({ status: await getNetbarEnrollmentStatus(), ticket }), { drop: 'now' });
    if (needsLogin(loader.get())) showGlobalLoginPrompt();
  }, [loader]);

  useFocusEffect(
    useCallback(() => {
      void loadOwnerIdentity();
      return () => {
        loader.stop();
        loader.change(() => null);
      };
    }, [loader, loadOwnerIdentity]),
  );

  const entry = load.is === 'ready' ? load.data : null;
  return {
    identity: entry && isAccountSessionReadCurrent(entry.ticket) ? ownerIdentityOf(entry.status) : null,
    isLoading: load.is !== 'failed' && !entry,
    error: failureText(load, '负责人身份读取失败'),
    loadOwnerIdentity,
  };
}
