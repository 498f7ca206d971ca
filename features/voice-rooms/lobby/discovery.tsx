/*
 * Shows the cards of the chosen side in a two-column list that loads page by page. Each side
 * brings its own page loader, card and tap handler, and a shared list component draws the loading,
 * failed, empty and end states from what the paged list reports. Searching differs: rooms are
 * filtered among those already loaded, while for companions the text goes to the service with
 * every page. A tap runs through `open` under a name made from the item's id, and that name coming
 * back as `opening` marks the card as busy.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ReactElement, useCallback, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { errorText } from '@/core/errors';
import { ENTERTAINMENT_COLORS, ENTERTAINMENT_LAYOUT } from '@/shell/tabs/voice-tab';
import { FailureNotice } from '@/ui/list/failure-notice';
import { AppList } from '@/ui/list/list';
import { PageState } from '@/ui/page/page-state';
import { useRefreshOnFocus } from '@/ui/page/refresh-on-focus';
import type { Open } from '@/ui/page/use-late-opening';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getVoiceRoomList } from '../api';
import type { VoiceRoomListItem } from '../replies';
import { EntertainmentCompanionCard } from './companion-card';
import { Lobby } from './kit';
import { type EntertainmentCompanion, filterEntertainmentRooms, getCompanionPage } from './lists';
import { openAuthenticatedEntertainmentDetail, roomRoute } from './opening';
import { EntertainmentRoomCard } from './room-card';
import { SIDES, type Side } from './sides';
import { type PagedList, type Row, isNearEnd, keyOf, usePagedList } from './use-paged-list';

const { gap, endReachedThreshold } = ENTERTAINMENT_LAYOUT;
/**
 * Serves both as the fallback text for an error and as the label of the retry button in the
 * footer.
 */
const LOAD_FAILED = '加载失败，请重试';

/**
 * `search` is the submitted text, not what is being typed. `width` is the content width without
 * the half gaps that the list adds outside, and `opening` is the name of the opening under way or
 * null.
 */
type DiscoveryProps = {
  tab: Side;
  category: string;
  search: string;
  header: ReactElement;
  width: number;
  opening: string | null;
  open: Open;
};

/** The paged cards of one side. A new category loads into the same list, so that the rail above stays where it is. */
export const EntertainmentDiscovery = (props: DiscoveryProps) =>
  props.tab === 'rooms' ? <Rooms {...props} /> : <Companions {...props} />;

/**
 * Rooms, companions and the start of a broadcast share one `opening` value. The prefix keeps room
 * 5 and companion 5 from both looking busy.
 */
const roomName = ({ id }: Row) => `room-${id}`;
const companionName = ({ id }: Row) => `companion-${id}`;

/**
 * The search works on `shown` only, while paging goes on with the whole list. A search can
 * therefore show no cards and still have further pages to load, in which case the footer stays.
 */
function Rooms(props: DiscoveryProps) {
  const { category, search, opening, open } = props;
  // The loader is a new function only when the category changes. The search is left out on purpose
  // of its dependencies, since it needs no new request here.
  const list = usePagedList(useCallback((page) => getVoiceRoomList({ page, roomType: category }), [category]));
  const shown = useMemo(() => filterEntertainmentRooms(list.items, search), [list.items, search]);
  const openRoom = useCallback(
    (room: VoiceRoomListItem) => {
      // Without an id there is no route to go to, so the tap does nothing.
      if (!room.id) return;
      // `isWanted` is handed on because the login check takes time, and the user may have turned
      // elsewhere before it ends.
      open(roomName(room), (isWanted) => openAuthenticatedEntertainmentDetail(roomRoute(room.id), isWanted));
    },
    [open],
  );
  return (
    <Cards
      {...props}
      list={list}
      shown={shown}
      renderCard={(item) => (
        <EntertainmentRoomCard item={item} isOpening={opening === roomName(item)} onPress={openRoom} />
      )}
    />
  );
}

/**
 * Here the search is part of the request, so both category and search make a new loader and the
 * items are shown as they come, without a local filter.
 */
function Companions(props: DiscoveryProps) {
  const { category, search, width, opening, open } = props;
  const list = usePagedList(useCallback((page) => getCompanionPage(category, page, search), [category, search]));
  const openProfile = useCallback(
    (companion: EntertainmentCompanion) => {
      // The card is keyed by `id`, but the profile opens by `profileId`; a companion without the
      // latter can't be opened.
      if (!companion.profileId) return;
      const params = { id: companion.profileId, gameId: companion.serviceId };
      open(companionName(companion), (isWanted) =>
        openAuthenticatedEntertainmentDetail({ pathname: '/home/user-profile', params }, isWanted),
      );
    },
    [open],
  );
  return (
    <Cards
      {...props}
      list={list}
      shown={list.items}
      renderCard={(item) => (
        <EntertainmentCompanionCard
          item={item}
          width={(width - gap) / 2}
          isOpening={opening === companionName(item)}
          onPress={openProfile}
        />
      )}
    />
  );
}

/**
 * `shown` is what gets drawn, `list` is what drives paging, refresh and retry. They differ when
 * rooms are searched.
 */
type CardsProps<T extends Row> = DiscoveryProps & {
  list: PagedList<T>;
  shown: T[];
  renderCard: (item: T) => ReactElement;
};

function Cards<T extends Row>({ tab, search, header, width, list, shown, renderCard }: CardsProps<T>) {
  const { running, failure } = list;
  useRefreshOnFocus(list.refresh);

  // Used only when nothing is running and nothing has failed; otherwise an unfinished first load
  // would look like an empty side. A search gets its own text, as the side itself may well have
  // entries.
  const nothing = (
    <PageState
      kit={Lobby}
      is="empty"
      icon={<MaterialCommunityIcons name={SIDES[tab].emptyIcon} size={44} color={ENTERTAINMENT_COLORS.primaryStart} />}
      text={search ? '没有找到匹配结果，试试其他关键词' : SIDES[tab].emptyText}
    />
  );
  // After a failure scrolling asks for nothing, and the error box is far above.
  const end =
    failure && list.hasMore ? (
      <Lobby.Button look="word" label={LOAD_FAILED} onPress={list.retry} />
    ) : (
      <Text style={styles.endText}>{list.hasMore ? '继续上滑，发现更多' : '已经到底啦'}</Text>
    );

  // With a width of 360 and a gap of 10 the list is 370 wide and each column 185. Taking 5 off
  // either side leaves cards of 175, the same as (360 - 10) / 2 given to the companion card.
  // Changing one of these sums alone would put cover and card out of step.
  return (
    // Each card brings half a gap on either side.
    <View style={[styles.list, { width: width + gap }]}>
      <AppList
        data={shown}
        numColumns={2}
        keyExtractor={keyOf}
        renderItem={({ item }) => <View style={[styles.sides, styles.cell]}>{renderCard(item)}</View>}
        header={
          <View style={styles.sides}>
            {header}
            {failure && <FailureNotice text={errorText(failure.error, LOAD_FAILED)} onRetry={list.retry} />}
          </View>
        }
        ListEmptyComponent={running ? <PageState kit={Lobby} is="loading" /> : failure ? null : nothing}
        footer={list.items.length > 0 ? <View style={styles.end}>{running ? <Lobby.Wait /> : end}</View> : null}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        refreshing={running === 'refresh'}
        onRefresh={list.refresh}
        onEndReachedThreshold={endReachedThreshold}
        onEndReached={list.loadMore}
        // The list tells its end once for the same rows, which may have been during a refresh.
        onScroll={({ nativeEvent }) => isNearEnd(nativeEvent) && list.loadMore()}
      />
    </View>
  );
}

/**
 * `sides` pads the header and the cells alike, which lines the banner and the rail up with the
 * outer edges of the cards.
 */
const styles = StyleSheet.create({
  list: { flex: 1 },
  sides: { paddingHorizontal: gap / 2 },
  cell: { flexGrow: 1, paddingBottom: gap },
  end: { height: 44, alignItems: 'center', justifyContent: 'center' },
  endText: { ...TEXT.note, color: ENTERTAINMENT_COLORS.secondary },
});
