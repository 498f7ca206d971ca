import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTextInput } from '@/ui/controls/text-input';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { addSquareGoodsReport } from '../api';
import { Square } from '../pieces/look';
import { useParting } from './use-parting';

/** A phone may ignore a focus that comes while the drawer still slides. */
const FOCUS_AGAIN_MS = 220;

export function ReportDrawer({ id, visible, onClose }: { id: string; visible: boolean; onClose: () => void }) {
  const [reason, setReason] = useState('');
  const [isSending, part] = useParting(id);
  const field = useRef<ComponentRef<typeof AppTextInput>>(null);

  useEffect(() => {
    if (!visible) return;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AGAIN_MS);
    return () => clearTimeout(timer);
  }, [visible]);

  function submit() {
    const content = reason.trim();
    if (!content) return;
    void part({
      send: async ({ token }) => (await addSquareGoodsReport({ goods_id: id, content, token })).msg,
      take: () => {
        setReason('');
        onClose();
      },
      failed: '举报失败',
    });
  }

  return (
    <AppBottomDrawer
      visible={visible}
      variant="light"
      title="举报"
      closeAccessibilityLabel="关闭举报"
      keyboardBehavior="padding"
      onShow={() => field.current?.focus()}
      onClose={onClose}
    >
      <Square.Field
        ref={field}
        multiline
        maxLength={200}
        editable={!isSending}
        placeholder="请输入举报理由"
        value={reason}
        style={styles.reason}
        onChangeText={setReason}
      />
      <Square.Button label="提交" accessibilityLabel="提交举报" busy={isSending} onPress={submit} />
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  reason: { height: 128 },
});
