import { useLocalSearchParams, useNavigation, useRouter } from 'expo-router';
import { type ReactNode, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { getParamText } from '@/core/route-param';
import { openTournament, openTournamentSignup } from '@/features/tournaments/open';
import { goBack } from '@/shell/go-back';
import { Home } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';

import { getNetbarAccountKey, getNetbarVenue } from '../api';
import { NetbarLotteryLive } from '../lottery/lottery-panel';
import { RecordsPage } from './records-page';
import { usePageLoad } from './use-page-load';
import { NetbarVenueDetailLive } from './venue-detail';

type NetbarVenueRouteParams = { venueNo?: string | string[]; recordsMode?: string | string[] };

const venueRoute = (venueNo: string, recordsMode = '') =>
  ({ pathname: '/netbar/[venueNo]', params: { venueNo, ...(recordsMode && { recordsMode }) } }) as const;

/** A venue's page, or with `recordsMode` the player's lottery records at that venue. */
export function NetbarDetailRoute() {
  const router = useRouter();
  const navigation = useNavigation();
  const params = useLocalSearchParams<NetbarVenueRouteParams>();
  const venueNo = getParamText(params.venueNo);
  const recordsMode = getParamText(params.recordsMode);

  const ask = useCallback(() => Promise.all([getNetbarVenue(venueNo), getNetbarAccountKey()]), [venueNo]);
  const here = useMemo(() => venueRoute(venueNo, recordsMode), [venueNo, recordsMode]);
  const [load, reload] = usePageLoad(ask, '网吧详情读取失败', here);

  function leave() {
    // A records view that is the first of its stack has the tabs beneath it, not the venue.
    if (recordsMode && !navigation.getState()?.index) router.replace(venueRoute(venueNo));
    else goBack(router, '/home');
  }

  if (load.is === 'loading') {
    return (
      <Centred>
        <PageState is="loading" kit={Home} text="正在读取网吧详情" />
      </Centred>
    );
  }

  if (load.is === 'failed') {
    return (
      <Centred>
        <PageState is="failed" kit={Home} text="暂时无法展示网吧详情" actionLabel="重新加载" onActionPress={reload} />
        <Home.Button look="word" label="返回" style={styles.back} onPress={leave} />
      </Centred>
    );
  }

  const [venue, accountKey] = load.data;
  if (!venue) return null;

  if (recordsMode) {
    return (
      <RecordsPage backLabel="返回网吧详情" onBack={leave}>
        <NetbarLotteryLive venueId={venue.id} accountKey={accountKey} recordsOnly recordsMode={recordsMode} />
      </RecordsPage>
    );
  }

  return (
    <NetbarVenueDetailLive
      key={`${venue.id}:${accountKey}`}
      venue={venue}
      accountKey={accountKey}
      onClose={leave}
      onOpenPlayer={openRoute}
      onOpenRecords={(mode) => openRoute(venueRoute(venue.venue_no, mode))}
      onOpenTournament={(item, signup) => (signup ? openTournamentSignup : openTournament)(item)}
    />
  );
}

const Centred = ({ children }: { children: ReactNode }) => <View style={styles.centred}>{children}</View>;

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  /** Into the state's own padding, so that the two buttons stand together. */
  back: { marginTop: -40 },
});
