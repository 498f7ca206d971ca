import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useLocalSearchParams } from 'expo-router';
import { memo, useCallback, useEffect } from 'react';

import { asText, firstText, recordOf } from '@/core/api/readers';
import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, hasMore, readPaged } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { getFansList, getFollowList } from '@/core/profile/mine';
import { getParamText } from '@/core/route-param';
import { Dark } from '@/ui/kits';
import { ListStatus } from '@/ui/list/list-status';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';

import { Press } from '../kit/buttons';
import { DARK } from '../kit/dark-look';
import { EmptyGlyph, PeoplePage, Person, personRow } from './people-page';

const readUser = recordOf({ id: asText, nickname: asText, avatar: firstText, dec: asText });
type User = ReturnType<typeof readUser>;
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

  const loadFollowPage = useCallback(
    async (page: number) => {
      const { list, lastPage } = await kind.getList({ userId, page });
      return readPaged({ list, last_page: lastPage }, page, readUser);
    },
    [kind, userId],
  );
  useEffect(() => void loader.load('first', () => loadFollowPage(1), { drop: 'now' }), [loader, loadFollowPage]);
  const refresh = () => void loader.load('refresh', () => loadFollowPage(1));
  useRefreshOnFocus(refresh);

  const running = runningStep(load);
  const failure = lastFailure(load);

  function loadMore() {
    if (load.is !== 'ready' || !hasMore(load.data) || failure) return;
    void loader.more(() => loadFollowPage(load.data.page + 1), appendPage);
  }

  return (
    <PeoplePage
      title={getParamText(params.title) || kind.title}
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
          />
        )
      }
      footer={running === 'more' ? <ListStatus is="loading" text="" /> : null}
      refreshing={running === 'refresh'}
      onRefresh={refresh}
      onEndReachedThreshold={0.35}
      onEndReached={loadMore}
    />
  );
}

const UserRow = memo(function UserRow({ item: { id, avatar, nickname, dec } }: { item: User }) {
  return (
    <Press style={personRow} onPress={() => id && openRoute({ pathname: '/home/user-profile', params: { id } })}>
      <Person avatar={avatar} nickname={nickname} note={dec} />
      <MaterialCommunityIcons name="chevron-right" size={20} color={DARK.dim} />
    </Press>
  );
});
