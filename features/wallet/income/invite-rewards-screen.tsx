import { memo, useRef } from 'react';
import { View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { asText } from '@/core/api/readers';
import { MineHeader } from '@/features/me/mine-header';
import { Dark } from '@/ui/kits';
import type { AppListRef } from '@/ui/list/list';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { INVITE_FAILED, getInviteRewardFans, getInviteRewardOverview } from '../api';
import { type InviteFan, type InviteRewardOverview, readInviteRewardOverview } from '../records';
import { InviteHeader } from './invite-header';
import { InviteQrDialog, useInviteSharing } from './invite-sharing';
import { CardList, Disc, LoadFailed, LogFooter, NoRows, StateCard, look } from './pieces';
import { type LogPage, type LogSource, useLog } from './use-log';

const FULL_PAGE = 10;
const NO_OVERVIEW = readInviteRewardOverview({});

const invitations: LogSource<LogPage<InviteFan> & { overview?: InviteRewardOverview }> = {
  ask: async (page, token) => {
    const [overview, rows] = await Promise.all([
      page === 1 && getInviteRewardOverview({ token }),
      getInviteRewardFans({ page, token }),
    ]);
    return { rows, page, hasMore: rows.length >= FULL_PAGE, ...(overview && { overview }) };
  },
  empty: { rows: [], page: 1, hasMore: false },
  failed: INVITE_FAILED,
};

export function InviteRewardsScreen() {
  const log = useLog(invitations);
  const { rows, overview = NO_OVERVIEW } = log.held;
  const sharing = useInviteSharing(overview);
  const list = useRef<AppListRef<InviteFan>>(null);
  const reward = `${asText(useAppConfig().site_moneyname)}${overview.yaoqing_jiang_money}个`;

  return (
    <DarkPage>
      <MineHeader title="邀请奖励" />
      {log.running === 'first' ? (
        <StateCard>
          <PageState kit={Dark} is="loading" text="正在加载邀请奖励" />
        </StateCard>
      ) : log.pageError ? (
        <StateCard>
          <LoadFailed text={log.pageError} onRetry={log.reload} />
        </StateCard>
      ) : (
        <CardList
          {...log.listProps}
          ref={list}
          data={rows}
          renderItem={({ item }) => <InviteFanRow fan={item} reward={reward} />}
          header={
            <InviteHeader
              overview={overview}
              reward={reward}
              sharing={sharing}
              onShowFriends={() => list.current?.scrollToEnd({ animated: true })}
            />
          }
          ListEmptyComponent={<NoRows icon="account-multiple-outline" text="暂无邀请好友记录" />}
          footer={<LogFooter log={log} end="暂无更多数据" />}
        />
      )}
      <InviteQrDialog sharing={sharing} />
    </DarkPage>
  );
}

const InviteFanRow = memo(function InviteFanRow({ fan, reward }: { fan: InviteFan; reward: string }) {
  return (
    <Dark.Card style={look.row}>
      <Disc icon="account-check-outline" />
      <View style={look.texts}>
        <Text numberOfLines={1} style={look.title}>{`好友注册：${fan.nickname}`}</Text>
        <Text numberOfLines={2} style={look.note}>{`奖励：${reward}\n注册时间：${fan.add_time}`}</Text>
      </View>
    </Dark.Card>
  );
});
