import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { readText } from '@/core/api/envelope';
import { addHomeUserBlacklist } from '@/core/profile/people';
import type { MaterialIconName } from '@/ui/icon-names';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { markProfileVisibilityRefresh } from '@/ui/people/profile-visibility';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { markSquareGoodsNotInterested } from '../api';
import { squareChanges } from '../changes';
import { Square, SquareColors, squareStyles } from '../pieces/look';
import { useParting } from './use-parting';

type PostMenuProps = { id: string; authorId: string; visible: boolean; onClose: () => void };

/** The drawer behind the three dots, and the questions that its rows ask. */
export function PostMenu({ id, authorId, visible, onClose }: PostMenuProps) {
  const [asking, setAsking] = useState<'hide' | 'block' | null>(null);
  const [isHiding, hide] = useParting(id);
  const [isBlocking, block] = useParting(id);

  function ask(question: 'hide' | 'block') {
    onClose();
    setAsking(question);
  }

  const confirmHiding = () =>
    hide({
      send: async ({ token }) => (await markSquareGoodsNotInterested({ goods_id: id, token })).msg,
      take: () => {
        squareChanges.emit('gone', { id });
        setAsking(null);
      },
      failed: '设置不感兴趣失败',
    });

  const confirmBlocking = () =>
    authorId &&
    block({
      send: async ({ token, userId }) => {
        // A lost answer may have been a yes, so the lists look for themselves.
        const hideFromLists = () => markProfileVisibilityRefresh({ accountId: userId });
        const { msg } = await addHomeUserBlacklist({ userId: authorId, token }).finally(hideFromLists);
        return readText(msg) || '已拉黑用户';
      },
      take: () => {
        squareChanges.emit('blocked', { userId: authorId });
        setAsking(null);
      },
      failed: '拉黑用户失败',
    });

  return (
    <>
      <AppBottomDrawer visible={visible} variant="light" closeAccessibilityLabel="关闭帖子操作" onClose={onClose}>
        <MenuRow glyph="eye-off-outline" label="不感兴趣" isRunning={isHiding} onPress={() => ask('hide')} />
        <MenuRow glyph="account-cancel-outline" label="拉黑用户" isRunning={isBlocking} onPress={() => ask('block')} />
      </AppBottomDrawer>
      <AppConfirmDialog
        variant="light"
        visible={asking === 'hide'}
        icon="eye-off-outline"
        title="确认设置不感兴趣"
        message="设置后将不再向你展示该帖子，确定继续吗？"
        confirmLabel="确定"
        isRunning={isHiding}
        mayCancel={!isHiding}
        onCancel={() => setAsking(null)}
        onConfirm={confirmHiding}
      />
      <AppConfirmDialog
        variant="light"
        visible={asking === 'block'}
        icon="account-cancel-outline"
        title="确认拉黑"
        message="拉黑后，你将不再看到该用户的资料、帖子和评论，也无法与其互动。确定要拉黑吗？"
        confirmLabel="确定拉黑"
        isRunning={isBlocking}
        mayCancel={!isBlocking}
        onCancel={() => setAsking(null)}
        onConfirm={confirmBlocking}
      />
    </>
  );
}

type MenuRowProps = { glyph: MaterialIconName; label: string; isRunning: boolean; onPress: () => void };

function MenuRow({ glyph, label, isRunning, onPress }: MenuRowProps) {
  return (
    <Press accessibilityLabel={label} disabled={isRunning} style={styles.row} onPress={onPress}>
      <MaterialCommunityIcons name={glyph} size={21} color={SquareColors.text} />
      <Text style={squareStyles.body}>{label}</Text>
      {isRunning && <Square.Wait />}
    </Press>
  );
}

const styles = StyleSheet.create({
  row: {
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: 14,
    backgroundColor: SquareColors.inset,
  },
});
