import { useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore, readPages } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { useDeeds } from '@/ui/page/use-deeds';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { getGuildMembers, processGuildMember } from '../api';
import { useActionDialog } from '../kit/action-dialog';
import { Waiting } from '../kit/waiting';
import { texts } from '../texts';
import { GuildList } from './guild-list';
import { GUILD_LOOK, GuildPage, Portrait } from './pieces';
import { type GuildMember, WAITING } from './records';

export function GuildMembersScreen() {
  const params = useLocalSearchParams();
  const id = getParamText(params.id);
  const type = getParamText(params.type) || '1';
  const areWaiting = Number(type) === WAITING;
  const [load, loader] = useLoader<Paged<GuildMember>>(accountSessionGuard);

  const pageOf = useCallback((page: number) => () => getGuildMembers({ id, type, page }), [id, type]);
  const loadAnew = useCallback(() => void loader.load('first', pageOf(1), { drop: 'now' }), [loader, pageOf]);
  const refresh = () => loader.load('refresh', pageOf(1), { drop: 'if it fails' });
  useEffect(() => loadAnew(), [loadAnew]);
  useRefreshOnFocus(refresh);

  /** All pages so far: behind a handled member everybody has moved up by one. */
  function readAgain() {
    const now = loader.get();
    const held = now.is === 'ready' ? now.data : { page: 1, rows: [] };
    const ask = () => readPages((page) => pageOf(page)(), held.page);
    // With nobody in view a silent failure would read as "nobody left".
    return loader.load('quiet', ask, { drop: held.rows.length === 0 ? 'if it fails' : undefined });
  }

  const [processingId, run] = useDeeds({ get: loader.get, readAgain });
  const { tell, dialog } = useActionDialog(null);

  function dropMember(memberId: string) {
    if (loader.get().is !== 'ready') return loadAnew();
    // A reload that began before the decision would bring the member back.
    loader.stop();
    loader.change((held) => ({ ...held, rows: held.rows.filter((member) => member.id !== memberId) }));
    const now = loader.get();
    if (now.is === 'ready' && hasMore(now.data)) void readAgain();
  }

  function isListed(memberId: string) {
    const now = loader.get();
    return now.is !== 'ready' || now.data.rows.some((member) => member.id === memberId);
  }

  function handleLoadMore(page: number) {
    if (processingId !== null) return;
    const now = loader.get();
    return now.is === 'ready' && now.failed?.step === 'quiet' ? readAgain() : loader.more(pageOf(page), appendPage);
  }

  async function handleProcess(memberId: string, action: 1 | 2) {
    if (!memberId) return;
    // A further page waits for the decision: nobody could tell on which side of it the service had counted.
    if (runningStep(loader.get()) === 'more') loader.stop();
    const end = await run(memberId, {
      send: () => processGuildMember({ id: memberId, type: action }),
      take: () => dropMember(memberId),
      // An applicant who is gone was decided on, but another device may have decided otherwise.
      isDone: () => (isListed(memberId) ? false : !areWaiting || undefined),
      done: () => '操作成功',
      failed: '公会成员操作失败',
    });
    if (end?.isSeen) tell('公会旗下陪陪', end.text, GUILD_LOOK);
  }

  return (
    <GuildPage title={areWaiting ? '未审核陪陪' : '已审陪陪'}>
      <GuildList
        load={load}
        drawRow={(member) => (
          <GuildMemberCard
            member={member}
            isWaiting={areWaiting}
            disabled={processingId !== null}
            onProcess={(action) => handleProcess(member.id, action)}
          />
        )}
        empty={
          load.is === 'ready' && !load.running ? (
            <PageState is="empty" kit={Dark} icon="search" text="暂无陪陪" />
          ) : (
            <Waiting
              retryLabel="重试"
              load={load}
              loading="正在加载陪陪"
              failed="公会成员加载失败"
              onRetry={loadAnew}
            />
          )
        }
        endText="没有更多陪陪了"
        onRefresh={refresh}
        onMore={handleLoadMore}
      />
      {dialog}
    </GuildPage>
  );
}

type GuildMemberCardProps = {
  member: GuildMember;
  isWaiting: boolean;
  disabled: boolean;
  onProcess: (action: 1 | 2) => void;
};

function GuildMemberCard({ member, isWaiting, disabled, onProcess }: GuildMemberCardProps) {
  const { id, nickname, avatar, talvo_id } = member;
  return (
    <Dark.Card style={styles.card}>
      <Press
        accessibilityLabel={`查看${nickname}主页`}
        style={styles.person}
        onPress={() => openRoute({ pathname: '/home/user-profile', params: { id } })}
      >
        <Portrait source={avatar} of="person" />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={texts.name}>
            {nickname}
          </Text>
          <Text style={texts.support}>Talvo号：{talvo_id || '—'}</Text>
        </View>
      </Press>
      {isWaiting && (
        <Dark.Button
          isSmall
          label="同意"
          accessibilityLabel={`同意${nickname}`}
          disabled={disabled}
          onPress={() => onProcess(1)}
        />
      )}
      <Dark.Button
        look="danger"
        isSmall
        label={isWaiting ? '拒绝' : '解除关系'}
        accessibilityLabel={isWaiting ? `拒绝${nickname}` : `解除${nickname}关系`}
        disabled={disabled}
        onPress={() => onProcess(2)}
      />
    </Dark.Card>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 3 },
});
