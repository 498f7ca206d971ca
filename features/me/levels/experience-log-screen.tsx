import { memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';
import { PageState } from '@/ui/page/page-state';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { darkStyles } from '../kit/dark-look';
import { MineHeader } from '../mine-header';
import type { Experience } from '../records';
import { IconPlate, PLATE_SIZE, levelStyles } from './pieces';
import { useExperienceLog } from './use-experience-log';

export function ExperienceLogScreen() {
  const { bottom } = useSafeAreaInsets();
  const state = useExperienceLog();
  const { log, running, hasFailed } = state;
  const keys = useMemo(() => keysOf(log.rows, (row) => row.id || row.created_at || 'experience'), [log.rows]);

  return (
    <DarkPage>
      <MineHeader title="等级明细" rightContent={<RulesButton />} />
      <View style={[levelStyles.column, darkStyles.fill]}>
        <AppList
          tabIndex={0}
          data={log.rows}
          keyExtractor={(_, index) => keys[index]!}
          renderItem={({ item }) => <ExperienceLogRow item={item} />}
          ItemSeparatorComponent={Separator}
          ListEmptyComponent={<NoRows {...state} />}
          footer={log.rows.length > 0 ? <Footer {...state} /> : null}
          contentContainerStyle={{ paddingHorizontal: 20, paddingBottom: bottom + 12 }}
          refreshing={running === 'refresh'}
          onRefresh={state.refresh}
          onEndReachedThreshold={0.25}
          onEndReached={() => {
            if (log.rows.length > 0 && hasMore(log) && !hasFailed) state.loadMore();
          }}
        />
      </View>
    </DarkPage>
  );
}

function RulesButton() {
  return (
    <Press accessibilityLabel="查看等级规则" hitSlop={8} onPress={() => openRoute('/me/level-rules')}>
      <IconPlate icon="information-outline" />
    </Press>
  );
}

const ExperienceLogRow = memo(function ExperienceLogRow({ item }: { item: Experience }) {
  return (
    <View style={levelStyles.row}>
      <IconPlate icon="star-four-points-outline" />
      <View style={levelStyles.texts}>
        <Text numberOfLines={1} style={darkStyles.title}>
          {item.event_name}
        </Text>
        {item.created_at_text !== '' && (
          <Text numberOfLines={1} style={levelStyles.note}>
            {item.created_at_text}
          </Text>
        )}
      </View>
      <Text style={styles.gain}>{`+${item.exp}`}</Text>
    </View>
  );
});

const Separator = () => <View style={styles.separator} />;

type LogState = ReturnType<typeof useExperienceLog>;

const NoRows = ({ running, error, reload }: LogState) => (
  <View style={styles.noRows}>
    {running ? (
      <PageState kit={Dark} is="loading" />
    ) : error ? (
      <PageState
        kit={Dark}
        is="failed"
        text={error}
        actionLabel="重新加载"
        actionAccessibilityLabel="重新加载等级明细"
        onActionPress={reload}
      />
    ) : (
      <PageState kit={Dark} is="empty" icon="star-outline" text="暂无经验明细" />
    )}
  </View>
);

function Footer({ log, running, hasFailed, loadMore }: LogState) {
  if (running === 'more') return <ListStatus is="loading" text="" />;
  if (!hasFailed) return <ListStatus is="end" text={hasMore(log) ? '上拉加载更多' : '没有更多了'} />;
  return (
    <Dark.Button
      look="soft"
      label="加载失败，点击重试"
      accessibilityLabel="重新加载下一页等级明细"
      style={styles.retry}
      onPress={loadMore}
    />
  );
}

const styles = StyleSheet.create({
  gain: { ...TEXT.heading, color: Dark.skin.onSoft, fontWeight: '800' },
  separator: { height: 1, marginLeft: PLATE_SIZE + 12, backgroundColor: Dark.skin.line },
  noRows: { paddingTop: 160 },
  retry: { alignSelf: 'center', marginVertical: 8 },
});
