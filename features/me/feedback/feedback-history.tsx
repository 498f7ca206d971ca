import { type ReactElement, memo, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { hasMore } from '@/core/loading/paging';
import { keysOf } from '@/core/loading/rows';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';

import { darkStyles } from '../kit/dark-look';
import type { Feedback } from '../records';
import { AttachmentTile, type Preview, tileStyles } from './attachment-tile';
import type { useFeedbackHistory } from './use-feedback-history';

type History = ReturnType<typeof useFeedbackHistory>;
type WithPreview = { onPreview: (preview: Preview) => void };

export function FeedbackHistory({ tabs, history, onPreview }: { tabs: ReactElement; history: History } & WithPreview) {
  const { bottom } = useSafeAreaInsets();
  const { rows } = history.held;
  const keys = useMemo(() => keysOf(rows, ({ id }) => id), [rows]);
  return (
    <View style={[darkStyles.column, darkStyles.fill]}>
      <AppList
        data={rows}
        keyExtractor={(_, index) => keys[index]!}
        renderItem={({ item }) => <HistoryItem item={item} onPreview={onPreview} />}
        header={tabs}
        ListEmptyComponent={<HistoryEmpty {...history} />}
        footer={rows.length > 0 ? <HistoryFooter {...history} /> : null}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: bottom + 12 }}
        refreshing={history.running === 'refresh'}
        onRefresh={() => history.reload('refresh')}
        onEndReachedThreshold={0.25}
        onEndReached={history.loadMore}
      />
    </View>
  );
}

const timeText = (time: Date) => time.toLocaleString('zh-CN', { hourCycle: 'h23' });

const HistoryItem = memo(function HistoryItem({ item, onPreview }: { item: Feedback } & WithPreview) {
  const { status_text, create_time, content, attachments, admin_reply, handled_time } = item;
  return (
    <Dark.Card style={styles.item}>
      <View style={darkStyles.row}>
        <Text style={[darkStyles.title, styles.status]}>{status_text}</Text>
        {create_time && <Text style={darkStyles.note}>{timeText(create_time)}</Text>}
      </View>
      <Text style={darkStyles.body}>{content}</Text>
      {attachments.length > 0 && (
        <View style={tileStyles.grid}>
          {attachments.map((shown, index) => (
            <AttachmentTile
              key={index}
              side={72}
              shown={shown}
              among={attachments}
              videoName="视频附件"
              onPreview={onPreview}
            />
          ))}
        </View>
      )}
      {admin_reply !== '' && (
        <View style={styles.reply}>
          <Text style={[darkStyles.note, styles.replyLabel]}>处理回复</Text>
          <Text style={[darkStyles.body, styles.replyText]}>{admin_reply}</Text>
        </View>
      )}
      {handled_time && <Text style={darkStyles.note}>{`处理时间：${timeText(handled_time)}`}</Text>}
    </Dark.Card>
  );
});

const HistoryEmpty = ({ running, error, retry }: History) => (
  <View style={styles.empty}>
    {running ? (
      <PageState kit={Dark} is="loading" />
    ) : error ? (
      <PageState kit={Dark} is="failed" text={error} actionLabel="重试" onActionPress={retry} />
    ) : (
      <PageState kit={Dark} is="empty" icon="chatbox-ellipses-outline" text="暂时没有提交过反馈" />
    )}
  </View>
);

function HistoryFooter({ held, running, error, retry }: History) {
  if (error) return <ListStatus is="failed" text={error} retryLabel="重试" onRetry={retry} />;
  const further = running ? '正在加载' : '上拉加载更多';
  return <ListStatus is="end" text={hasMore(held) ? further : '没有更多反馈记录'} />;
}

const styles = StyleSheet.create({
  item: { marginTop: 12 },
  status: { flex: 1, color: Dark.skin.onSoft, fontSize: 14 },
  reply: { gap: 2, padding: 12, borderRadius: 12, backgroundColor: Dark.skin.soft },
  replyLabel: { color: Dark.skin.onSoft, fontWeight: '700' },
  replyText: { fontSize: 14 },
  empty: { minHeight: 360, justifyContent: 'center' },
});
