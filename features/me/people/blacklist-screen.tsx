/*
 * The page of blocked users, with a dialog that asks before one is unblocked. useBlacklist holds
 * the rows, the loading state and the open question. A row's button only calls ask; the dialog is
 * visible while isAsking is set, and its confirm and cancel go back to the hook. The parts for an
 * empty list and for the footer get the whole state and choose their own wording.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { hasMore } from '@/core/loading/paging';
import { Dark } from '@/ui/kits';
import { ListStatus } from '@/ui/list/list-status';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { PageState } from '@/ui/page/page-state';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { darkStyles } from '../kit/dark-look';
import type { Blocked } from '../records';
import { EmptyGlyph, PeoplePage, Person, PersonRow } from './people-page';
import { useBlacklist } from './use-blacklist';

export function BlacklistScreen() {
  const state = useBlacklist();
  // isRemoving both marks the dialog as running and takes away cancelling, so the question can't
  // be called off while the removal is under way.
  const { list, running, isRemoving } = state;
  return (
    <>
      <PeoplePage
        title="黑名单"
        above="/me/settings"
        rows={list.rows}
        renderItem={({ item }) => <BlacklistRow item={item} onUnblock={state.ask} />}
        empty={<NoRows {...state} />}
        footer={list.rows.length > 0 ? <Footer {...state} /> : null}
        refreshing={running === 'refresh'}
        onRefresh={() => state.reload('refresh')}
        onEndReachedThreshold={0.25}
        onEndReached={state.loadMore}
      />
      <AppConfirmDialog
        visible={state.isAsking}
        icon="account-remove-outline"
        title="确认解除拉黑"
        message="解除后，你可能再次看到该用户的资料、帖子和评论，但不会自动恢复关注。确定继续吗？"
        confirmLabel="确定解除"
        isRunning={isRemoving}
        mayCancel={!isRemoving}
        onCancel={state.cancel}
        onConfirm={state.confirm}
      />
    </>
  );
}

type BlacklistRowProps = { item: Blocked; onUnblock: (item: Blocked) => void };

/**
 * Memoized so that opening the dialog needn't redraw the rows, which works only as long as the
 * item and the function passed as onUnblock stay the same between renders.
 */
const BlacklistRow = memo(function BlacklistRow({ item, onUnblock }: BlacklistRowProps) {
  return (
    <PersonRow>
      <Person avatar={item.avatar} nickname={item.nickname} noteLines={2} note={`拉黑时间：${item.since}`} />
      <Press
        accessibilityLabel={`解除 ${item.nickname} 的黑名单`}
        style={[darkStyles.centred, styles.unblock]}
        onPress={() => onUnblock(item)}
      >
        <MaterialCommunityIcons name="account-remove-outline" size={18} color={Dark.skin.onSoft} />
        <Text style={styles.unblockLabel}>解除拉黑</Text>
      </Press>
    </PersonRow>
  );
});

type BlacklistState = ReturnType<typeof useBlacklist>;

/**
 * Running is asked first, so a retry shows loading in place of the old error. Only a list that is
 * neither loading nor failed is called empty.
 */
function NoRows({ running, error, reload }: BlacklistState) {
  if (running) return <PageState kit={Dark} is="loading" />;
  if (error) {
    return (
      <PageState kit={Dark} is="failed" text={error} actionLabel="重新加载" onActionPress={() => reload('first')} />
    );
  }
  return <PageState kit={Dark} is="empty" icon={<EmptyGlyph name="account-cancel-outline" />} text="暂无黑名单用户" />;
}

/**
 * Rendered only below existing rows, as NoRows covers the empty list. Outside of loading more, the
 * status is "end" either way, and the text alone tells whether another page can be pulled up.
 */
function Footer({ list, running }: BlacklistState) {
  if (running === 'more') return <ListStatus is="loading" text="" />;
  return <ListStatus is="end" text={hasMore(list) ? '上拉加载更多' : '没有更多黑名单用户'} />;
}

const styles = StyleSheet.create({
  // Narrow, so that the time beside it fits on one line.
  unblock: { minHeight: 48, paddingHorizontal: 7, borderRadius: 12, backgroundColor: Dark.skin.soft },
  unblockLabel: { ...TEXT.caption, color: Dark.skin.onSoft, fontWeight: '700' },
});
