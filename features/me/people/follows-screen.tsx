import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useLocalSearchParams } from 'expo-router';
import { memo, useCallback, useEffect } from 'react';

import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { Dark } from '@/ui/kits';
import { ListStatus } from '@/ui/list/list-status';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';

import { getFansList, getFollowList } from '../api';
import type { User } from '../records';
import { EmptyGlyph, PeoplePage, Person, PersonRow } from './people-page';

const NOBODY: User[] = [];

const KINDS = {
  follows: { getList: getFollowList, title: '关注列表', empty: '还没有关注任何人' },
  fans: { getList: getFansList, title: '粉丝列表', empty: '还没有粉丝' },
};

export function MeFollowsScreen() {
  const params = useLocalSearchParams();
  const kind = getParamText(params.type) === 'fans' ? KINDS.fans : KINDS.follows;
  const userId = getParamText(params.userId) || undefined;
  const [load, loader] = useLoader<Paged<User>>();

  const loadFollowPage = useCallback((page: number) => kind.getList({ userId, page }), [kind, userId]);
  useEffect(() => void loader.load('first', () => loadFollowPage(1), { drop: 'now' }), [loader, loadFollowPage]);
  const refresh = () => loader.load('refresh', () => loadFollowPage(1));
  useRefreshOnFocus(refresh);

  const running = runningStep(load);
  const failure = lastFailure(load);

  const loadMore = () => load.is === 'ready' && loader.more(() => loadFollowPage(load.data.page + 1), appendPage);

  return (
    <PeoplePage
      title={kind.title}
      rows={load.is === 'ready' ? load.data.rows : NOBODY}
      renderItem={({ item }) => <UserRow item={item} />}
      empty={
        load.is === 'loading' ? (
          <PageState kit={Dark} is="loading" text="正在加载" />
        ) : (
          <PageState
            kit={Dark}
            is={failure ? 'failed' : 'empty'}
            icon={<EmptyGlyph name="account-heart-outline" />}
            text={failure ? errorText(failure.error, '列表加载失败') : kind.empty}
            actionLabel={failure && '重试'}
            onActionPress={refresh}
          />
        )
      }
      footer={
        running === 'more' ? (
          <ListStatus is="loading" text="" />
        ) : failure?.step === 'more' ? (
          <ListStatus
            is="failed"
            text={errorText(failure.error, '列表加载失败')}
            retryLabel="重试"
            onRetry={loadMore}
          />
        ) : null
      }
      refreshing={running === 'refresh'}
      onRefresh={refresh}
      onEndReachedThreshold={0.35}
      onEndReached={() => {
        if (load.is === 'ready' && hasMore(load.data) && !failure) void loadMore();
      }}
    />
  );
}

const UserRow = memo(function UserRow({ item: { id, avatar, nickname, dec } }: { item: User }) {
  return (
    <PersonRow onPress={() => id && openRoute({ pathname: '/home/user-profile', params: { id } })}>
      <Person avatar={avatar} nickname={nickname} note={dec} />
      <MaterialCommunityIcons name="chevron-right" size={20} color={Dark.skin.muted} />
    </PersonRow>
  );
});
