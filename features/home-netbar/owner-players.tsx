import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Refusal } from '@/core/errors';
import { TabRow } from '@/ui/controls/tab-row';
import { Home } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getNetbarOwnerPlayers, reviewNetbarPlayer, unbindNetbarPlayer } from './api';
import { ConfirmBox, PlayerIdentity } from './binding/pieces';
import { type ListedStatus, NETBAR_BINDING_LABELS, type NetbarPlayer, readNetbarPlayers } from './binding/rules';
import { useConfirmation } from './binding/use-confirmation';
import { usePlayerPage } from './binding/use-player-query';
import { pageCount } from './checked-page';
import { PageTurner } from './page-turner';
import { IconButton, PanelHeading } from './panel-pieces';
import { Pill } from './pill';
import { netbarLotteryStyles as look } from './venue-look';

const LOGIN_RETURN = '/me/netbar';

const TABS = [
  { key: 'bound', label: '已绑定' },
  { key: 'pending', label: '申请加入' },
] as const;

const LISTS = {
  bound: { who: '电竞师', empty: '暂无已绑定电竞师', tone: 'green', actionsWidth: 56 },
  pending: { who: '申请人', empty: '暂无待审核申请', tone: 'blue', actionsWidth: 116 },
} as const;

const VERBS = { approve: '通过', reject: '拒绝', unbind: '解除绑定' };

type Decision = { player: NetbarPlayer; action: keyof typeof VERBS };

type OwnerPlayersProps = { venueId: number; accountKey: string | number; venueActive: boolean; onClose: () => void };

/**
 * The owner's companions and applicants. It is the whole content of a drawer, handle and all: where its height is
 * bounded the rows scroll, and a question stays in sight below them.
 */
export function NetbarOwnerPlayersLive({ venueId, accountKey, venueActive, onClose }: OwnerPlayersProps) {
  const [tab, setTab] = useState<ListedStatus>('bound');
  const [search, setSearch] = useState('');
  const { data, error, loading, refresh, setPage, onShow } = usePlayerPage(
    async (page) => readNetbarPlayers(await getNetbarOwnerPlayers(tab, page), venueId, page, tab, true),
    `${accountKey}:${venueId}:${tab}`,
    LOGIN_RETURN,
  );

  function isGone({ id }: NetbarPlayer) {
    const now = onShow.get();
    return now.is === 'ready' && now.data.items.every((player) => player.id !== id);
  }

  /** Who has left a list may stand on another page, and an applicant may have withdrawn or been turned away. */
  async function isBound(who: NetbarPlayer, page = 1): Promise<boolean> {
    const bound = readNetbarPlayers(await getNetbarOwnerPlayers('bound', page), venueId, page, 'bound', true);
    if (bound.items.some(({ player_user_id }) => player_user_id === who.player_user_id)) return true;
    return page < pageCount(bound) && isBound(who, page + 1);
  }

  function deedOf({ player, action }: Decision) {
    const { player_user_id } = player;
    if (action === 'unbind')
      return { send: () => unbindNetbarPlayer(player_user_id), isDone: async () => !(await isBound(player)) };
    if (action === 'approve' && !venueActive)
      return { send: () => Promise.reject(new Refusal('网吧非营业状态，不能批准新绑定')) };
    return {
      send: () => reviewNetbarPlayer(player_user_id, action),
      isDone: async () => isGone(player) && (await isBound(player)) === (action === 'approve'),
    };
  }

  const { awaiting, choose, confirm, isBusy } = useConfirmation({
    onShow,
    deedOf,
    doneText: '操作已完成，正在刷新名单。',
    loginReturn: LOGIN_RETURN,
  });

  function show(list: ListedStatus, page: number) {
    choose(null);
    setSearch('');
    setTab(list);
    setPage(page);
  }

  const { who, empty, actionsWidth } = LISTS[tab];
  const wanted = search.trim().toLowerCase();
  const found = data?.items.filter(({ nickname, talvo_id }) =>
    `${nickname} ${talvo_id}`.toLowerCase().includes(wanted),
  );

  return (
    <View style={styles.panel}>
      <View style={styles.handle} />
      <PanelHeading title="电竞师管理" note="管理网吧电竞师，提升服务质量">
        <IconButton icon="close" label="关闭电竞师管理" onPress={onClose} />
      </PanelHeading>
      <TabRow tabs={TABS} selected={tab} look={Home.tabs.pill} disabled={isBusy} onSelect={(list) => show(list, 1)} />
      <Home.Field
        accessibilityLabel="按昵称或Talvo号筛选本页电竞师"
        placeholder={`搜索${who}昵称或Talvo号`}
        value={search}
        onChangeText={setSearch}
      />
      {!venueActive && (
        <Text style={styles.closed}>网吧当前非营业状态；可查历史关系、拒绝申请或解绑，不能批准新绑定。</Text>
      )}

      {data && (
        <View style={look.row}>
          <Text style={[look.note, look.grow]}>{who}</Text>
          <Text style={[look.note, look.centred, styles.status]}>状态</Text>
          <Text style={[look.note, look.centred, { width: actionsWidth }]}>操作</Text>
        </View>
      )}
      <ScrollView keyboardShouldPersistTaps="handled">
        {loading && <PageState is="loading" kit={Home} text="正在读取陪玩名单…" />}
        {!!error && (
          <PageState is="failed" kit={Home} text={error} actionLabel={isBusy ? '' : '重试'} onActionPress={refresh} />
        )}
        {data && found?.length === 0 && (
          <PageState
            is="empty"
            kit={Home}
            icon="people-outline"
            text={data.items.length === 0 ? empty : '本页没有匹配的电竞师，请翻页查找。'}
          />
        )}
        {found?.map((player) => (
          <PlayerRow key={player.id} player={player} isBusy={isBusy} mayApprove={venueActive} onChoose={choose} />
        ))}
      </ScrollView>

      {awaiting && (
        <ConfirmBox
          question={`确认${VERBS[awaiting.action]}「${awaiting.player.nickname || '陪玩'}」？历史订单归属不会被改写。`}
          confirmLabel="确认操作"
          isBusy={isBusy}
          onConfirm={confirm}
          onCancel={() => choose(null)}
        />
      )}
      {data && !isBusy && (
        <View>
          <Text style={[look.note, look.centred]}>{`共 ${data.total} 位${who}`}</Text>
          <PageTurner
            shown={data}
            text={`第${data.page}/${pageCount(data)}页 · 共${data.total}人`}
            onTurn={(page) => show(tab, page)}
          />
        </View>
      )}
    </View>
  );
}

type PlayerRowProps = {
  player: NetbarPlayer;
  isBusy: boolean;
  mayApprove: boolean;
  onChoose: (decision: Decision) => void;
};

function PlayerRow({ player, isBusy, mayApprove, onChoose }: PlayerRowProps) {
  const { tone, actionsWidth } = LISTS[player.status];
  const button = (action: Decision['action'], label: string) => (
    <Home.Button
      isSmall
      look={action === 'approve' ? 'main' : 'soft'}
      label={label}
      disabled={isBusy || (action === 'approve' && !mayApprove)}
      style={look.grow}
      onPress={() => onChoose({ player, action })}
    />
  );
  return (
    <View style={[look.row, styles.player]}>
      <PlayerIdentity player={player} />
      <View style={styles.status}>
        <Pill tone={tone} text={NETBAR_BINDING_LABELS[player.status]} />
      </View>
      <View style={[styles.actions, { width: actionsWidth }]}>
        {player.status === 'bound' ? button('unbind', '解绑') : button('reject', '拒绝')}
        {player.status === 'pending' && button('approve', '同意')}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { flexGrow: 1, flexShrink: 1, gap: 10 },
  handle: { width: 42, height: 4, alignSelf: 'center', borderRadius: 2, backgroundColor: '#D9DDEC' },
  closed: { ...TEXT.small, padding: 10, borderRadius: 12, backgroundColor: '#FFF5D6', color: '#9A5A09' },
  player: { paddingVertical: 10, borderTopWidth: 1, borderTopColor: Home.skin.line },
  status: { minWidth: 56, alignItems: 'center' },
  actions: { flexDirection: 'row', gap: 6 },
});
