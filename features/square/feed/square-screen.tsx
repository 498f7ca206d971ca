/*
 * Shows the feed with its header and publish button, and opens posts from it. The two tab states
 * become one hotType, from which useFeed builds the page request; the resulting list feeds AppList
 * and its empty and foot views. A pressed post goes through a login check before it opens, and
 * openingId marks its card meanwhile. A 'published' event from squareChanges makes the feed read
 * again.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useNavigation } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getSessionToken } from '@/core/account/session';
import { AppList } from '@/ui/list/list';
import { openRoute } from '@/ui/page/open-route';
import { useLateOpening } from '@/ui/page/use-late-opening';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getSquareGoodsList, getSquareTagsList } from '../api';
import { squareChanges } from '../changes';
import { toggleLike } from '../like';
import { ListEmpty, ListFoot } from '../pieces/list-states';
import { SquareColors, squareStyles } from '../pieces/look';
import type { SquareGoods, SquareTag } from '../records';
import { usePostList } from '../use-post-list';
import { SquareFeedCard } from './feed-card';
import { SquareListHeader } from './list-header';
import { openPostIfSignedIn } from './open-checked';
import { POSTS_TAB, getSquareHotTypeByTab } from './tabs';

/** A card is reused for a post with as many rows of pictures, so that little of it has to be built anew. */
const shapeOf = ({ mainImage: { length } }: SquareGoods) =>
  length < 2 ? length : 1 + Math.ceil(Math.min(length, 9) / 3);

export function SquareScreen() {
  const navigation = useNavigation();
  const [currenttop, setCurrenttop] = useState(POSTS_TAB);
  const [currenttiezi, setCurrenttiezi] = useState(0);
  // The sub tab outlasts a visit to the followed tab: with currenttiezi 2 the hotType is 5, then
  // 1, then 5 again on return.
  const { list, tags } = useFeed(getSquareHotTypeByTab({ currenttop, currenttiezi }));
  const { refresh, readAgain } = list;

  // A covered feed can't be scrolled to the new post at its top, so that gets a new list. Whoever reads on meanwhile
  // keeps the place.
  const [published, setPublished] = useState(0);
  // The effect returns what on() gives back, so the listener is taken off when the screen goes or
  // a dependency changes.
  useEffect(
    () =>
      squareChanges.on('published', () => {
        if (navigation.isFocused()) return void readAgain();
        // A changed key makes React mount a new AppList, and the old scroll offset goes with the
        // old one.
        setPublished((count) => count + 1);
        void refresh();
      }),
    [navigation, readAgain, refresh],
  );

  const [openingId, open] = useLateOpening();
  // A post with an empty id stops here. The callback has to keep its identity, or the memoized
  // cards would be drawn again on each render.
  const openDetail = useCallback(
    ({ id }: SquareGoods) => id && open(id, (isWanted) => openPostIfSignedIn(id, isWanted)),
    [open],
  );

  // shapeOf groups posts for reuse: 4 pictures give 1 + ceil(4 / 3) = 3 and 6 give 3 as well, so
  // their cards are interchangeable, while 7 give 4.
  return (
    <View style={squareStyles.column}>
      <AppList
        key={published}
        {...list.listProps}
        getItemType={shapeOf}
        renderItem={({ item }) => (
          <SquareFeedCard
            item={item}
            isOpening={item.id === openingId}
            onDetailPress={openDetail}
            onLikePress={toggleLike}
          />
        )}
        alwaysBounceVertical
        contentContainerStyle={styles.content}
        header={
          <SquareListHeader
            currenttop={currenttop}
            currenttiezi={currenttiezi}
            tags={tags}
            onTopTabPress={setCurrenttop}
            onDynamicTabPress={setCurrenttiezi}
            onSearchPress={() => openRoute('/home/search')}
          />
        }
        ListEmptyComponent={
          <ListEmpty list={list} icon="chatbubbles-outline" loadingText="正在加载动态" emptyText="暂无动态" />
        }
        footer={<ListFoot list={list} />}
      />
      <Press accessibilityLabel="发布动态" style={styles.publish} onPress={() => openRoute('/publish')}>
        <MaterialCommunityIcons name="pencil" size={20} color="#FFFFFF" />
        <Text style={styles.publishText}>发布</Text>
      </Press>
    </View>
  );
}

/** The hot topics come with every first page; without them the posts still show. */
function useFeed(hotType: number) {
  const [tags, setTags] = useState<SquareTag[]>([]);
  // A new hotType makes a new askPage; until then it stays the same function.
  const askPage = useCallback(
    async (page: number, signal: AbortSignal) => {
      const token = await getSessionToken();
      const shouldLoadTags = page === 1;
      // Both requests run side by side, and the page waits for both. Failed topics become [],
      // which clears the chips, while null on later pages leaves the present ones alone. A failed
      // post request rejects the whole page.
      const [posts, topics] = await Promise.all([
        getSquareGoodsList({ hotType, page, token, signal }),
        shouldLoadTags ? getSquareTagsList({ signal }).catch(() => []) : null,
      ]);
      // An empty array is truthy, so an answer without topics is stored too. An aborted request
      // must not write its late topics over newer ones.
      if (topics && !signal.aborted) setTags(topics);
      return posts.data.data;
    },
    [hotType],
  );
  return { list: usePostList(askPage, '动态列表加载失败'), tags };
}

/**
 * The button reaches 14 + 58 = 72 up from the bottom, so the padding of 118 lets the last card
 * scroll clear of it.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: 12, paddingBottom: 118 },
  publish: {
    position: 'absolute',
    right: 16,
    bottom: 14,
    width: 58,
    height: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 29,
    backgroundColor: SquareColors.accent,
    boxShadow: '0 6px 16px rgba(142, 77, 255, 0.36)',
  },
  publishText: { ...TEXT.caption, color: '#FFFFFF', fontWeight: '700' },
});
