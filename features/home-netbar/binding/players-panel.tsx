/*
 * Shows the companions bound to one venue, a page at a time. The query hook asks for a page, the
 * reader from the rules checks it as a whole, and the rows, the total and the page turner are
 * drawn from what passed; a reply that fails leaves its error text instead. Pressing a row builds
 * a profile route and hands it to the caller, which decides how to open it.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { Href } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { Home } from '@/ui/kits';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { PageState } from '@/ui/page/page-state';

import { getNetbarPlayers } from '../api';
import { pageCount } from '../checked-page';
import { PageTurner } from '../page-turner';
import { IconButton } from '../panel-pieces';
import { Pill } from '../pill';
import { netbarLotteryStyles as look } from '../venue-look';
import { PlayerIdentity } from './pieces';
import { NETBAR_BINDING_LABELS, type NetbarPlayer, netbarPlayerProfileRoute, readNetbarPlayers } from './rules';
import { usePlayerPage } from './use-player-query';

type PlayersProps = {
  venueId: number;
  accountKey: string;
  /** Raised to load the page on show again. */
  refreshVersion?: number;
  onOpenPlayer: (route: Href) => void;
};

/** The companions who are bound to a venue. */
export function NetbarPlayersLive({ venueId, accountKey, refreshVersion = 0, onOpenPlayer }: PlayersProps) {
  // Account, venue and refresh counter all go into the key, so a change to any of them makes
  // another query. The hook adds the page: `a:7:0` becomes `a:7:0:2` on page 2.
  const { data, error, loading, refresh, setPage } = usePlayerPage(
    async (page) => readNetbarPlayers(await getNetbarPlayers(venueId, page), venueId, page),
    `${accountKey}:${venueId}:${refreshVersion}`,
    '/home',
  );

  function open(player: NetbarPlayer) {
    // Building the route throws for a row that is not bound to this venue. Caught here, the
    // refusal becomes a toast and `onOpenPlayer` is not reached.
    try {
      onOpenPlayer(netbarPlayerProfileRoute(player, venueId));
    } catch (failure) {
      toastFailure(failure, '暂时无法打开电竞师详情，请重试');
    }
  }

  return (
    <View style={styles.panel}>
      <View style={look.row}>
        <Home.Heading text="本网吧电竞师" />
        {data && <Pill tone="violet" text={String(data.total)} />}
        <View style={look.grow} />
        <IconButton icon="refresh" label="刷新电竞师列表" onPress={refresh} />
      </View>

      {loading && <PageState is="loading" kit={Home} text="正在读取电竞师…" />}
      {!!error && <PageState is="failed" kit={Home} text={error} />}
      {data?.items.length === 0 && <PageState is="empty" kit={Home} icon="people-outline" text="暂无已绑定电竞师" />}
      {data?.items.map((player) => (
        <Home.Card key={player.player_user_id} style={look.row} onPress={() => open(player)}>
          <PlayerIdentity player={player} />
          <Pill tone="green" text={NETBAR_BINDING_LABELS.bound} />
          <MaterialCommunityIcons name="chevron-right" size={20} color={Home.skin.muted} />
        </Home.Card>
      ))}
      {data && pageCount(data) > 1 && <PageTurner shown={data} subject="电竞师" onTurn={setPage} />}
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: 8, marginTop: 10 },
});
