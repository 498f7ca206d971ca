import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { lastFailure } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getParamText } from '@/core/route-param';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { AppBackButton } from '@/ui/page/back-button';
import { DarkPage } from '@/ui/page/dark-page';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getSquareTagDetail, getSquareTagGoodsList } from '../api';
import { toggleLike } from '../like';
import { topicRoute } from '../open';
import { ListEmpty, ListFoot } from '../pieces/list-states';
import { squareStyles } from '../pieces/look';
import type { SquareGoods, SquareTagDetail } from '../records';
import { usePostList } from '../use-post-list';
import { TopicPostCard } from './topic-post-card';

export function SquareTagScreen() {
  const id = getParamText(useLocalSearchParams().id) || '0';
  const { top, bottom } = useSafeAreaInsets();
  const { topic, loadTopic } = useTopic(id);
  const askPage = useCallback(
    async (page: number, signal: AbortSignal) => (await getSquareTagGoodsList({ tags_id: id, page, signal })).data.data,
    [id],
  );
  const list = usePostList(askPage, '话题动态加载失败');

  const like = useCallback(
    (post: SquareGoods) =>
      toggleLike(post, { onSignedOut: () => showGlobalLoginPrompt(topicRoute(id)), onFailed: toastFailure }),
    [id],
  );

  const withTopic = (loadPosts: () => unknown) => (): undefined => {
    void loadTopic();
    loadPosts();
  };

  return (
    <DarkPage>
      {/* What scrolls away must not mix with the status bar. */}
      <View style={[squareStyles.column, { paddingTop: top }]}>
        <AppList
          {...list.listProps}
          renderItem={({ item }) => <TopicPostCard item={item} onLikePress={like} />}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingHorizontal: 12, paddingBottom: 24 + bottom }}
          header={<TopicHeader topic={topic} />}
          ListEmptyComponent={
            <ListEmpty
              list={{ ...list, start: withTopic(list.start) }}
              kit={Dark}
              icon="pricetags-outline"
              loadingText="正在加载话题"
              emptyText="暂无帖子"
            />
          }
          footer={<ListFoot list={list} />}
          onRefresh={withTopic(list.refresh)}
        />
      </View>
    </DarkPage>
  );
}

/** The posts go on without it, so its failure is only a toast; the last title stands until another has come. */
function useTopic(id: string) {
  const [load, loader] = useLoader<SquareTagDetail | null>();
  const loadTopic = useCallback(
    () => loader.load('quiet', async (signal) => (await getSquareTagDetail({ id, signal })).data),
    [id, loader],
  );
  useEffect(() => void loadTopic(), [loadTopic]);

  const error = lastFailure(load)?.error;
  useEffect(() => {
    if (error) toastFailure(error, '话题加载失败');
  }, [error]);

  return { topic: load.is === 'ready' ? load.data : null, loadTopic };
}

function TopicHeader({ topic }: { topic: SquareTagDetail | null }) {
  const router = useRouter();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: Math.max(16 - top, 8) }]}>
      <AppBackButton onPress={() => goBack(router, '/square')} />
      <View style={styles.texts}>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>{`#${topic?.title ?? ''}`}</Text>
        {topic?.jianjie ? (
          <Text numberOfLines={2} style={styles.about}>
            {topic.jianjie}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', gap: 12, paddingBottom: 16 },
  texts: { flex: 1, minHeight: 48, justifyContent: 'center', gap: 2 },
  title: { color: '#FFFFFF', fontSize: 21, lineHeight: 28, fontWeight: '900' },
  about: { ...TEXT.small, color: '#CFC7E6' },
});
