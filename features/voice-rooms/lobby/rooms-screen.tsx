/*
 * The full page of live rooms, in a single column on a dark ground. Pages come from the paged
 * list, and the screen adds its own way of asking again after a failure: scrolling near the end,
 * or turning the wheel over an empty list. Both pass through one pause, measured from the last
 * failure. A tapped row opens its room through a shared action, whose running id marks the row as
 * busy.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useNavigation, useRouter } from 'expo-router';
import { memo, useCallback, useEffect, useRef } from 'react';
import { type NativeScrollEvent, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { ENTERTAINMENT_LAYOUT } from '@/shell/tabs/voice-tab';
import { Dark } from '@/ui/kits';
import { AppList } from '@/ui/list/list';
import { ListStatus } from '@/ui/list/list-status';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getVoiceRoomList } from '../api';
import type { VoiceRoomListItem } from '../replies';
import { CardButton, type CardProps, Cover, RoomTexts, describeRoom, enterLabel } from './card-pieces';
import { roomRoute } from './opening';
import { TitleBar } from './title-bar';
import { isNearEnd, keyOf, usePagedList } from './use-paged-list';

/** Scrolling on is the retry here; without a pause every move of the finger would ask again. */
const RETRY_PAUSE_MS = 1500;

/**
 * Kept outside the component so that it is the same function on every render; one made inside
 * would be new each time.
 */
const askPage = (page: number) => getVoiceRoomList({ page });

export function VoiceRoomsScreen() {
  const router = useRouter();
  const { top, bottom } = useSafeAreaInsets();
  const list = usePagedList(askPage);
  const { items, running, failure } = list;
  // A function, not a value: it is called at the moment of the tap and so gives the current state.
  const { isFocused } = useNavigation();
  const [opening, run] = useAction();

  // A ref, because noting the time needs no redraw. The 0 is never compared with the clock, as a
  // retry also requires a failure.
  const failedAt = useRef(0);
  // Runs whenever `failure` changes, so a new failure after a retry starts the pause afresh.
  useEffect(() => {
    if (failure) failedAt.current = Date.now();
  }, [failure]);

  // Does nothing without a failure, so it can be called freely. After a failure at 10000 ms, a
  // scroll at 11200 is ignored and one at 11500 asks again.
  function retryAfterPause() {
    if (failure && Date.now() - failedAt.current >= RETRY_PAUSE_MS) list.retry();
  }

  // Called for every scroll event, so it leaves early when there is nothing more or the end is
  // still far. After a failure it must go through the pause; otherwise it simply asks for the next
  // page.
  function askNearEnd(scroll: NativeScrollEvent) {
    if (!list.hasMore || !isNearEnd(scroll)) return;
    if (failure) retryAfterPause();
    else list.loadMore();
  }

  // A room without an id is ignored. The callback stays the same between renders as long as its
  // dependencies do, which lets the memoized rows skip their redraw.
  const openRoom = useCallback(
    ({ id }: VoiceRoomListItem) => {
      // The page still takes taps while a room slides over it.
      if (id && isFocused()) void run(id, () => pushProtectedRoute(router, roomRoute(id)));
    },
    [isFocused, router, run],
  );

  // The failure text stands above the list, so rows already loaded stay visible and usable. With
  // no rows, a failure leaves the list's middle blank, as "no rooms" would be a false statement
  // then.
  return (
    <DarkPage>
      <View style={[styles.head, { paddingTop: top }]}>
        <View style={styles.column}>
          <TitleBar title="普通语聊房" />
        </View>
      </View>
      <View style={[styles.column, styles.fill]}>
        {failure && (
          <Text accessibilityRole="alert" style={styles.failure}>
            {errorText(failure.error, '普通语聊房列表加载失败')}
          </Text>
        )}
        <AppList
          data={items}
          keyExtractor={keyOf}
          renderItem={({ item }) => <RoomRow item={item} isOpening={opening === item.id} onPress={openRoom} />}
          contentContainerStyle={{ paddingTop: 12, paddingBottom: bottom + 16 }}
          ListEmptyComponent={
            running ? (
              <PageState kit={Dark} is="loading" />
            ) : failure ? null : (
              <PageState kit={Dark} is="empty" icon="mic-outline" text="暂无可进入的语聊房" />
            )
          }
          footer={running === 'more' ? <ListStatus is="loading" text="" /> : null}
          refreshing={running === 'refresh'}
          onRefresh={list.refresh}
          onEndReachedThreshold={ENTERTAINMENT_LAYOUT.endReachedThreshold}
          onEndReached={list.loadMore}
          onScroll={({ nativeEvent }) => askNearEnd(nativeEvent)}
          // A mouse can't pull, and an empty list doesn't scroll.
          onWheel={items.length ? undefined : retryAfterPause}
        />
      </View>
    </DarkPage>
  );
}

/**
 * The same room texts as on the lobby's card, but in their large form and beside a small square
 * cover. Defined outside the screen, since a component made during render would be mounted anew
 * each time.
 */
const RoomRow = memo(function RoomRow({ item, isOpening, onPress }: CardProps<VoiceRoomListItem>) {
  return (
    <CardButton
      label={enterLabel(item)}
      description={describeRoom(item)}
      isOpening={isOpening}
      style={styles.card}
      onPress={() => onPress(item)}
    >
      <Cover source={item.image} icon="music-note" style={styles.cover} />
      <View style={styles.fill}>
        <RoomTexts room={item} isLarge />
      </View>
      <MaterialCommunityIcons name="chevron-right" size={20} color="#8F8AB8" />
    </CardButton>
  );
});

/**
 * `column` is used for both the title bar and the list, so they share the same maximum width and
 * edges on wide screens. `fill` gives the list the remaining height, and in a row it gives the
 * texts the width between cover and arrow.
 */
const styles = StyleSheet.create({
  head: { borderBottomWidth: 1, borderBottomColor: 'rgba(168, 117, 255, 0.16)' },
  column: { width: '100%', maxWidth: ENTERTAINMENT_LAYOUT.maxWidth, alignSelf: 'center', paddingHorizontal: 16 },
  fill: { flex: 1 },
  failure: {
    ...TEXT.small,
    marginTop: 12,
    padding: 12,
    borderRadius: 12,
    backgroundColor: 'rgba(240, 100, 127, 0.14)',
    color: '#FF9DB0',
  },
  card: {
    minHeight: 94,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: 10,
    padding: 10,
    borderRadius: 14,
    backgroundColor: 'rgba(126, 110, 220, 0.13)',
  },
  cover: { width: 74, height: 74, borderRadius: 10 },
});
