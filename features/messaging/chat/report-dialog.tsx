import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { firstText } from '@/core/api/readers';
import { reportChatUser } from '@/core/realtime/messaging';
import { useAction } from '@/core/use-action';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { AppTextInput } from '@/ui/controls/text-input';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';

const LONGEST_REASON = 200;

type ChatReportDialogProps = { visible: boolean; peerId: string; token?: string; onClose: () => void };

export function ChatReportDialog({ visible, peerId, token, onClose }: ChatReportDialogProps) {
  const [reason, setReason] = useState('');
  const [running, run] = useAction();
  const isSubmitting = running !== null;

  function close() {
    setReason('');
    onClose();
  }

  function askForLogin() {
    close();
    showGlobalLoginPrompt('/messages');
  }

  async function submit(isHere: () => boolean) {
    const content = reason.trim();
    if (!content) return showAppToast({ message: '请输入举报理由', type: 'warning' });
    if (!peerId || !token) return askForLogin();
    try {
      const { msg } = await reportChatUser({ goods_id: peerId, content, token });
      if (isHere()) showAppToast({ message: firstText(msg), type: 'success' });
      close();
    } catch (error) {
      if (!isHere()) return;
      if (isLoginRequiredError(error)) askForLogin();
      else toastFailure(error, '举报失败');
    }
  }

  return (
    <AppConfirmDialog
      visible={visible}
      title="举报"
      message="请补充违规内容等详细信息，帮助审核人员更快处理"
      icon="alert-decagram-outline"
      iconBackgroundColor="#8F1D35"
      confirmLabel="提交"
      isRunning={isSubmitting}
      mayCancel={!isSubmitting}
      onCancel={close}
      onConfirm={() => run('report', submit)}
    >
      <AppTextInput
        multiline
        value={reason}
        maxLength={LONGEST_REASON}
        editable={!isSubmitting}
        placeholder="请输入举报理由"
        placeholderTextColor="#8C84A6"
        style={styles.reason}
        onChangeText={setReason}
      />
    </AppConfirmDialog>
  );
}

const styles = StyleSheet.create({
  reason: {
    alignSelf: 'stretch',
    height: 108,
    marginTop: 14,
    padding: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
    color: '#FFFFFF',
    fontSize: 14,
    lineHeight: 20,
    textAlignVertical: 'top',
  },
});
