import Ionicons from '@expo/vector-icons/Ionicons';
import { useLocalSearchParams, useRouter } from 'expo-router';
import { memo, useCallback, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { type Load, failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { keysOf } from '@/core/loading/rows';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { goBack } from '@/shell/go-back';
import { Home } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { RowPicture } from '@/ui/list/row-picture';
import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { AppPageHeader } from '@/ui/page/page-header';
import { PAGE_MAX_CONTENT_WIDTH } from '@/ui/page/page-metrics';
import { PageState } from '@/ui/page/page-state';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { SHORTCUTS } from './notice-shortcuts';
import {
  type MessageNoticeItem,
  type NoticeList,
  type NoticeType,
  NoticeTypes,
  appendNotices,
  loadNoticePage,
  readNoticeType,
} from './notices';

type MessagesDetailRouteParams = { type?: string; title?: string };

/** Those that the app itself asks for: a link may name any other. */
const HEADINGS: string[] = [...SHORTCUTS.map(({ label }) => label), '我的获赞'];
const FAILED = '消息加载失败';
const NO_ROWS: MessageNoticeItem[] = [];

export function MessagesDetailScreen() {
  const router = useRouter();
  const params = useLocalSearchParams<MessagesDetailRouteParams>();
  const type = readNoticeType(getParamText(params.type));
  const title = getParamText(params.title);
  return (
    <View style={styles.page}>
      <AppPageHeader
        title={HEADINGS.includes(title) ? title : '消息详情'}
        backgroundColor={TournamentColors.background}
        titleColor={TournamentColors.text}
        backButtonStyle={styles.back}
        onBackPress={() => goBack(router, '/(tabs)/messages')}
      />
      <Notices key={type} type={type} />
    </View>
  );
}

function Notices({ type }: { type: NoticeType }) {
  const { bottom } = useSafeAreaInsets();
  const [load, loader] = useLoader<NoticeList>();

  const begin = useCallback(() => void loader.load('first', () => loadNoticePage(type, 1)), [loader, type]);
  useEffect(begin, [begin]);
  const refresh = () => loader.load('refresh', () => loadNoticePage(type, 1));
  useRefreshOnFocus(refresh);

  function loadMore() {
    if (load.is !== 'ready' || !load.data.hasMore) return;
    void loader.more(() => loadNoticePage(type, load.data.page + 1), appendNotices);
  }

  const rows = load.is === 'ready' ? load.data.rows : NO_ROWS;
  const keys = useMemo(() => keysOf(rows, (row) => row.key), [rows]);

  return (
    <View style={styles.list}>
      <AppList
        data={rows}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => <MessageRow item={item} type={type} />}
        ItemSeparatorComponent={Gap}
        contentContainerStyle={{ paddingTop: 6, paddingHorizontal: 16, paddingBottom: bottom + 24 }}
        refreshing={runningStep(load) === 'refresh'}
        onRefresh={refresh}
        onEndReached={() => lastFailure(load)?.step === 'more' || loadMore()}
        onEndReachedThreshold={0.35}
        ListEmptyComponent={<Empty load={load} onRetry={begin} />}
        footer={<Foot load={load} onRetry={loadMore} />}
      />
    </View>
  );
}

const Gap = () => <View style={styles.gap} />;

type StateProps = { load: Load<NoticeList>; onRetry: () => void };

function Empty({ load, onRetry }: StateProps) {
  if (load.is === 'loading') return <PageState is="loading" kit={Home} text="正在加载" />;
  const failed = failureText(load, FAILED);
  if (!failed) return <PageState is="empty" kit={Home} icon="chatbox-ellipses-outline" text="暂无消息" />;
  return <PageState is="failed" kit={Home} text={failed} actionLabel="重试" onActionPress={onRetry} />;
}

/** A failed further page is asked for again only here: the list would ask without end. */
function Foot({ load, onRetry }: StateProps) {
  if (runningStep(load) === 'more') return <ListStatus is="loading" text="正在加载" />;
  if (lastFailure(load)?.step !== 'more') return null;
  return <ListStatus is="failed" text={failureText(load, FAILED)} retryLabel="重试" onRetry={onRetry} />;
}

const MessageRow = memo(function MessageRow({ item, type }: { item: MessageNoticeItem; type: NoticeType }) {
  const icon = type === NoticeTypes.system ? 'notifications' : 'person';
  return (
    <Home.Card style={styles.row} onPress={() => item.target && openRoute(item.target)}>
      <Picture
        source={item.avatar}
        style={styles.avatar}
        standIn={<Ionicons name={icon} size={22} color={HOME_COLORS.primary} />}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {item.title}
        </Text>
        {item.subtitle !== '' && (
          <Text numberOfLines={2} style={styles.subtitle}>
            {item.subtitle}
          </Text>
        )}
      </View>
      {item.cover !== '' && <RowPicture source={item.cover} style={styles.cover} />}
    </Home.Card>
  );
});

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: TournamentColors.background },
  back: { borderColor: TournamentColors.line, backgroundColor: TournamentColors.surface },
  list: { flex: 1, width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
  gap: { height: 10 },
  row: { minHeight: 80, flexDirection: 'row', alignItems: 'center', gap: 12 },
  avatar: { width: 46, height: 46, borderRadius: 23, backgroundColor: TournamentColors.accentSoft },
  texts: { flex: 1, gap: 4 },
  title: { ...TEXT.label, color: TournamentColors.text, fontWeight: '700' },
  subtitle: { ...TEXT.small, color: TournamentColors.textMuted },
  cover: { width: 50, height: 50, borderRadius: 10, backgroundColor: TournamentColors.surfaceMuted },
});
