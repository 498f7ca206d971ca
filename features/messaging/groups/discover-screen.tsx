import Ionicons from '@expo/vector-icons/Ionicons';
import { memo, useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { failureText, runningStep } from '@/core/loading/loader';
import { readPages } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { SearchBar } from '@/ui/controls/search-bar';
import { Light } from '@/ui/kits';
import { HeaderButton } from '@/ui/page/header-button';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { useReading } from '@/ui/page/use-reading';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { type Discovery, askForGroups, joinGroups } from './discovery';
import { GroupList, rowStyles } from './group-list';
import { GroupPage, GroupPicture } from './group-page';
import { groupHref } from './group-route';
import { getGroupStateLabel } from './membership';
import type { DiscoveredGroup } from './records';

const NO_ROWS: DiscoveredGroup[] = [];
const STATE_TONES = { 已加入: 'muted', 审核中: 'muted', 已拒绝: 'danger', 自由加入: 'soft', 需审核: 'soft' } as const;

const idOf = ({ id }: DiscoveredGroup) => id;

const openGroup = ({ id, title }: DiscoveredGroup) =>
  openRoute(groupHref('/messages/group-info', id, title || '群资料'));

export function GroupDiscoverScreen() {
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  const [load, loader] = useLoader<Discovery>();
  const step = runningStep(load);

  useEffect(() => void loader.load('first', () => askForGroups('', 1)), [loader]);
  // Whoever comes back may have joined a group, or founded one, even while that is read.
  useReading(
    useCallback(() => {
      const now = loader.get();
      if (now.is !== 'ready' || (now.running && now.running !== 'quiet')) return;
      void loader.load('quiet', () => readPages((page) => askForGroups(keyword, page), now.data.page, joinGroups));
    }, [loader, keyword]),
  );

  function search(wanted: string) {
    setKeyword(wanted);
    void loader.load('first', () => askForGroups(wanted, 1), { drop: 'now' });
  }

  function loadMore() {
    if (load.is !== 'ready' || load.data.loadedCount >= load.data.total) return;
    void loader.more(() => askForGroups(keyword, load.data.page + 1), joinGroups);
  }

  return (
    <GroupPage
      title="发现群组"
      action={<HeaderButton label="创建群组" icon="add" onPress={() => openRoute('/messages/group-create')} />}
    >
      <View style={styles.top}>
        <SearchBar
          kit={Light}
          placeholder="输入群号或群名称"
          clearLabel="清空搜索"
          value={typed}
          onChangeText={setTyped}
          onSubmit={() => search(typed.trim())}
          onClear={() => setTyped('')}
        />
        <Light.ErrorLine text={failureText(load, '群组加载失败')} />
      </View>
      {step === 'first' ? (
        <PageState is="loading" text="正在加载群组" />
      ) : (
        <GroupList
          data={load.is === 'ready' ? load.data.rows : NO_ROWS}
          idOf={idOf}
          renderItem={({ item }) => <DiscoverGroupRow item={item} onPress={openGroup} />}
          refreshing={step === 'refresh'}
          onRefresh={() => loader.load('refresh', () => askForGroups(keyword, 1))}
          onEndReached={loadMore}
          onEndReachedThreshold={0.25}
          ListEmptyComponent={
            load.is === 'ready' ? (
              <PageState is="empty" icon="search" text={keyword ? '没有找到相关群组' : '暂时没有可加入的群组'} />
            ) : (
              <PageState is="failed" actionLabel="重试" onActionPress={() => search(keyword)} />
            )
          }
          footer={step === 'more' ? <Light.Wait /> : null}
        />
      )}
    </GroupPage>
  );
}

type DiscoverGroupRowProps = { item: DiscoveredGroup; onPress: (item: DiscoveredGroup) => void };

const DiscoverGroupRow = memo(function DiscoverGroupRow({ item, onPress }: DiscoverGroupRowProps) {
  const state = getGroupStateLabel(item);
  return (
    <Light.Card style={rowStyles.row} onPress={() => onPress(item)}>
      <GroupPicture of="group" source={item.image} size={58} />
      <View style={rowStyles.texts}>
        <Text numberOfLines={1} style={rowStyles.name}>
          {item.title || '未命名群组'}
        </Text>
        <Text numberOfLines={1} style={rowStyles.detail}>
          {item.desc || '暂无群介绍'}
        </Text>
        <Text style={rowStyles.detail}>群号 {item.id || '-'}</Text>
      </View>
      <Light.Tag text={state} tone={STATE_TONES[state]} />
      <Ionicons name="chevron-forward" size={16} color={TournamentColors.textSoft} />
    </Light.Card>
  );
});

const styles = StyleSheet.create({
  top: { gap: 10, paddingHorizontal: 12, paddingTop: 4, paddingBottom: 12 },
});
