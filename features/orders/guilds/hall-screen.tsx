import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { asId } from '@/core/api/readers';
import { type Paged, appendPage, readPages } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { policyHref } from '@/shell/policies/policies';
import { SearchBar } from '@/ui/controls/search-bar';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';

import { cancelGuildApplication, getGuildList, getMyGuild, joinGuild } from '../api';
import { DIALOG_DANGER, useActionDialog } from '../kit/action-dialog';
import { useSideInset } from '../kit/row-list';
import { Waiting } from '../kit/waiting';
import { GuildCard } from './guild-card';
import { GuildList } from './guild-list';
import { GUILD_LOOK, GuildPage } from './pieces';
import { type GuildListItem, type MyGuildMembership, WAITING } from './records';

const CONTACT_PAGE = { id: '26', type: 'pages', title: '联系我们' } as const;

type Hall = Paged<GuildListItem> & { mine: MyGuildMembership | null; userId: string };

async function askHall(keys: string, pages = 1): Promise<Hall> {
  const list = readPages((page) => getGuildList({ keys, page }), pages);
  const [mine, guilds, session] = await Promise.all([getMyGuild(), list, readSession()]);
  return { ...guilds, mine, userId: asId(session?.userId) };
}

const isPendingGuild = ({ id, team_id, team_sh }: GuildListItem) => team_id === id && team_sh === WAITING;

export function GuildHallScreen() {
  const side = useSideInset();
  const [load, loader] = useLoader<Hall>(accountSessionGuard);
  const [typed, setTyped] = useState('');
  const [keys, setKeys] = useState('');
  const [applyingId, setApplyingId] = useState('');
  /** Until the service names the guild as the user's own, which may take it a while. */
  const [appliedId, setAppliedId] = useState('');
  const { mine, userId } = load.is === 'ready' ? load.data : { mine: null, userId: '' };
  if (mine && appliedId) setAppliedId('');

  useEffect(() => void loader.load('first', () => askHall('')), [loader]);

  function search(text: string) {
    setKeys(text);
    void loader.load('first', () => askHall(text), { drop: 'now' });
  }

  const refresh = () => loader.load('refresh', () => askHall(keys), { drop: 'if it fails' });
  /** With all pages so far, for whoever has scrolled down. */
  const readAgain = () =>
    loader.load('quiet', () => askHall(keys, load.is === 'ready' ? load.data.page : 1), { drop: 'if it fails' });
  const { ask, dialog } = useActionDialog({ get: loader.get, readAgain });

  const handleLoadMore = (page: number) =>
    loader.more(
      async () => ({ ...(await getGuildList({ keys, page })), mine, userId }),
      (next, held) => ({ ...appendPage(next, held), mine: held.mine }),
    );

  /** The service's word on it now, which a lost answer leaves as the only one. */
  function mineNow() {
    const now = loader.get();
    return now.is === 'ready' ? now.data.mine : undefined;
  }

  const handleApplyPress = ({ id, title }: GuildListItem) =>
    ask({
      title: '申请加入公会',
      message: `确认加入该公会吗？\n${title}`,
      look: GUILD_LOOK,
      confirmLabel: '确定',
      failed: '公会申请提交失败',
      // The reading after a failed try may show that it was in time after all.
      offersRetry: () => !mineNow(),
      send: () => {
        setApplyingId(id);
        return joinGuild({ id })
          .then(() => setAppliedId(id))
          .finally(() => setApplyingId(''));
      },
      isDone: () => mineNow()?.team_id === id,
    });

  const askToWithdraw = () =>
    ask({
      title: '撤销公会申请',
      message: '确认撤销当前公会申请吗？',
      look: { icon: 'close', color: DIALOG_DANGER },
      confirmLabel: '确定',
      failed: '撤销公会申请失败，请稍后重试',
      offersRetry: () => true,
      // The reading after a failed try may show that there is nothing left to withdraw.
      canRun() {
        const mine = mineNow();
        // Where that was lost too, the next try asks for it.
        return mine === undefined || mine?.team_sh === WAITING;
      },
      send: () => cancelGuildApplication(),
      isDone: () => mineNow() === null,
    });

  const drawGuild = (guild: GuildListItem) => (
    <GuildCard
      item={guild}
      isOwn={guild.user_id === userId}
      canApply={!mine}
      isPending={isPendingGuild(guild) || (!!appliedId && guild.id === appliedId)}
      isApplying={!!applyingId && guild.id === applyingId}
      onApply={() => guild.id && handleApplyPress(guild)}
    />
  );

  const header = (
    <View style={styles.header}>
      {mine && (
        <View style={styles.mine}>
          <Dark.Heading text="我的公会" />
          <GuildCard isCurrent item={mine} onCancel={mine.team_sh === WAITING ? askToWithdraw : undefined} />
        </View>
      )}
      {load.is === 'ready' && <Dark.Heading text={keys ? '搜索结果' : '推荐公会'} />}
    </View>
  );

  return (
    <GuildPage title="公会大厅">
      <View style={{ paddingHorizontal: side }}>
        <SearchBar
          placeholder="搜索公会名称或 ID"
          clearLabel="清空公会搜索"
          value={typed}
          onChangeText={setTyped}
          onSubmit={() => search(typed)}
          onClear={() => {
            setTyped('');
            search('');
          }}
        />
      </View>
      {/* With a guild of one's own it begins at its top again: what became of an application stands there. */}
      <GuildList
        key={mine?.team_id}
        load={load}
        drawRow={drawGuild}
        header={header}
        empty={
          load.is === 'ready' ? (
            <NoGuilds wasSearched={!!keys} />
          ) : (
            <Waiting
              retryLabel="重试"
              load={load}
              loading="正在加载公会"
              failed="公会大厅加载失败"
              onRetry={() => search(keys)}
            />
          )
        }
        endText="没有更多公会了"
        onRefresh={refresh}
        onMore={handleLoadMore}
      />
      {dialog}
    </GuildPage>
  );
}

const NoGuilds = ({ wasSearched }: { wasSearched: boolean }) => (
  <PageState
    is="empty"
    kit={Dark}
    icon="search"
    text="暂无公会"
    hint={wasSearched ? '未找到匹配的公会\n暂时没有你要的公会，请联系我们入驻公会' : '暂无推荐公会'}
    actionLabel={wasSearched ? '联系我们' : undefined}
    actionAccessibilityLabel="联系我们入驻公会"
    onActionPress={() => openRoute(policyHref(CONTACT_PAGE))}
  />
);

const styles = StyleSheet.create({
  header: { gap: 20, paddingVertical: 10 },
  mine: { gap: 10 },
});
