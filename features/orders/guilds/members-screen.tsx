import { useLocalSearchParams } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { Pressable, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { wasRefused } from '@/core/api/api-error';
import { errorText } from '@/core/errors';
import { runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore } from '@/core/loading/paging';
import { mergeRows } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { useAction } from '@/core/use-action';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { Text } from '@/ui/text';

import { useActionDialog } from '../action-dialog';
import { getGuildMembers, processGuildMember } from '../api';
import { shared } from '../styles';
import { Waiting } from '../waiting';
import { GuildList } from './guild-list';
import { GUILD_LOOK, GuildPage, Portrait, guildStyles } from './pieces';
import { type GuildMember, WAITING } from './records';

export function GuildMembersScreen() {
  const params = useLocalSearchParams();
  const id = getParamText(params.id);
  const type = getParamText(params.type) || '1';
  const areWaiting = Number(type) === WAITING;
  const [load, loader] = useLoader<Paged<GuildMember>>(accountSessionGuard);
  const [processingId, run] = useAction();

  const pageOf = useCallback((page: number) => () => getGuildMembers({ id, type, page }), [id, type]);
  const loadAnew = useCallback(() => void loader.load('first', pageOf(1), { drop: 'now' }), [loader, pageOf]);
  const refresh = () => loader.load('refresh', pageOf(1), { drop: 'if it fails' });
  const { tell, dialog } = useActionDialog(null);
  useEffect(() => loadAnew(), [loadAnew]);
  useRefreshOnFocus(refresh);

  /** Behind a handled member everybody moves up by one: the next page would leave out who has moved onto this one. */
  const readAgain = ({ page, rows }: Paged<GuildMember>) =>
    loader.load('quiet', pageOf(page), {
      join: (next, held) => ({ ...next, rows: mergeRows(held.rows, next.rows, (member) => member.id) }),
      // With nobody in view a silent failure would read as "nobody left".
      drop: rows.length === 0 ? 'if it fails' : undefined,
    });

  /** `isDone` is false after a failure, where only the answer may have been lost. */
  function settle(memberId: string, isDone: boolean) {
    const before = loader.get();
    if (before.is !== 'ready') return loadAnew();
    const rest = { ...before.data, rows: before.data.rows.filter((member) => !isDone || member.id !== memberId) };
    // A reload that began before the action would bring the member back.
    loader.stop();
    loader.change(() => rest);
    if (hasMore(rest)) void readAgain(rest);
  }

  function handleLoadMore(page: number) {
    if (processingId !== null) return;
    const now = loader.get();
    return now.is === 'ready' && now.failed?.step === 'quiet'
      ? readAgain(now.data)
      : loader.more(pageOf(page), appendPage);
  }

  const handleProcess = (memberId: string, action: 1 | 2) =>
    run(memberId, async () => {
      if (!memberId) return;
      // A further page waits for the decision: nobody could tell on which side of it the service had counted.
      if (runningStep(loader.get()) === 'more') loader.stop();
      try {
        await processGuildMember({ id: memberId, type: action });
        settle(memberId, true);
        tell('公会旗下陪陪', '操作成功', GUILD_LOOK);
      } catch (error) {
        if (!wasRefused(error)) settle(memberId, false);
        tell('公会旗下陪陪', errorText(error, '公会成员操作失败'), GUILD_LOOK);
      }
    });

  return (
    <GuildPage title={areWaiting ? '未审核陪陪' : '已审陪陪'}>
      <GuildList
        load={load}
        drawRow={(member) => (
          <GuildMemberCard
            member={member}
            isWaiting={areWaiting}
            disabled={processingId === member.id}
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

const GuildMemberCard = ({
  member: { id, nickname, avatar, talvo_id },
  isWaiting,
  disabled,
  onProcess,
}: GuildMemberCardProps) => (
  <View style={[shared.card, shared.row, guildStyles.listed]}>
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`查看${nickname}主页`}
      style={[guildStyles.row, shared.wide]}
      onPress={() => openRoute({ pathname: '/home/user-profile', params: { id } })}
    >
      <Portrait source={avatar} of="person" />
      <View style={guildStyles.texts}>
        <Text numberOfLines={2} style={shared.strong}>
          {nickname}
        </Text>
        <Text style={shared.support}>Talvo号：{talvo_id || '—'}</Text>
      </View>
    </Pressable>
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
  </View>
);
