import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useEffectEvent } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import type { AdministrativeRegion } from '@/core/api/regions';
import { LoginRequired, errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';

import { getNetbarAds, getNetbarEnrollmentStatus, getNetbarVenues } from '../api';
import type { NetbarVenuePage } from '../records';

/** What three calls brought. Each may fail alone: its part is then missing, and the first failure is kept. */
type NetbarList = { page?: NetbarVenuePage; ads?: { swiperList: unknown[] }; accountKey?: string; failure?: unknown };

const NOTHING: NetbarList = {};

const valueOf = <T>(result: PromiseSettledResult<T>) => (result.status === 'fulfilled' ? result.value : undefined);

async function loadNetbarList(region: AdministrativeRegion): Promise<NetbarList> {
  const results = await Promise.allSettled([getNetbarVenues(1, region), getNetbarEnrollmentStatus(), getNetbarAds()]);
  const [venues, status, ads] = results;
  const swiperList = valueOf(ads)?.items ?? [];
  return {
    page: valueOf(venues),
    ads: swiperList.length > 0 ? { swiperList } : undefined,
    accountKey: valueOf(status)?.applicant?.talvo_id,
    failure: results.find((result) => result.status === 'rejected')?.reason,
  };
}

/** The venues of a region, for as long as the screen has focus: nothing is kept for the next time. */
export function useNetbarList(region: AdministrativeRegion, onLoginNeeded?: () => void) {
  const [load, loader] = useLoader<NetbarList>(accountSessionGuard);
  const { page, ads, accountKey, failure: ofFirstPage } = load.is === 'ready' ? load.data : NOTHING;
  const running = runningStep(load);

  useFocusEffect(
    useCallback(() => {
      void loader.load('first', () => loadNetbarList(region), { drop: 'now' });
      return () => {
        loader.stop();
        loader.change(() => NOTHING);
      };
    }, [loader, region]),
  );

  function more() {
    if (!page) return;
    const ask = async () => {
      const next = await getNetbarVenues(page.page + 1, region);
      return { page: { ...next, items: [...page.items, ...next.items], regions: page.regions } };
    };
    void loader.more(ask, (next, held) => ({ ...held, ...next }));
  }

  const last = lastFailure(load);
  const lapsed = [last?.error, ofFirstPage].find((error) => error instanceof LoginRequired);
  const askForLogin = useEffectEvent(() => {
    showGlobalLoginPrompt('/home');
    onLoginNeeded?.();
  });
  useEffect(() => {
    if (lapsed) askForLogin();
  }, [lapsed]);

  // That of a further page stands at its button.
  const failure = last && last.step !== 'more' ? last.error : ofFirstPage;

  return {
    load,
    page,
    ads,
    busy: running !== undefined,
    /** Nothing of a venue opens before the account is known to its service. */
    canOpen: !!accountKey,
    error: failure && !lapsed && running !== 'refresh' ? errorText(failure, '网吧业务处理失败') : '',
    refresh: () => void loader.load('refresh', () => loadNetbarList(region)),
    more,
  };
}
