import { type ComponentRef, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { AppTextInput } from '@/ui/controls/text-input';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { addSquareGoodsReport } from '../api';
import { SquareColors, squareStyles } from '../pieces/look';
import { AccentButton } from './accent-button';
import { usePartingAction } from './use-parting-action';

/** A phone may ignore a focus that comes while the drawer still slides. */
const FOCUS_AGAIN_MS = 220;

export function ReportDrawer({ id, visible, onClose }: { id: string; visible: boolean; onClose: () => void }) {
  const [reason, setReason] = useState('');
  const [isSending, run] = usePartingAction(id, '举报失败');
  const field = useRef<ComponentRef<typeof AppTextInput>>(null);

  useEffect(() => {
    if (!visible) return;
    const timer = setTimeout(() => field.current?.focus(), FOCUS_AGAIN_MS);
    return () => clearTimeout(timer);
  }, [visible]);

  function submit() {
    const content = reason.trim();
    if (!content) return;
    run(async ({ token }) => {
      const { msg } = await addSquareGoodsReport({ goods_id: id, content, token });
      setReason('');
      onClose();
      return msg;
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
      <AppTextInput
        ref={field}
        multiline
        maxLength={200}
        editable={!isSending}
        placeholder="请输入举报理由"
        placeholderTextColor={SquareColors.muted}
        value={reason}
        style={[squareStyles.body, styles.reason]}
        onChangeText={setReason}
      />
      <AccentButton text="提交" label="提交举报" isBusy={isSending} onPress={submit} />
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  reason: { height: 128, padding: 12, borderRadius: 12, backgroundColor: SquareColors.inset, textAlignVertical: 'top' },
});
