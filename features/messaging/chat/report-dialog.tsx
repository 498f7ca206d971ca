/*
 * Asks for a reason and reports the chat's peer with it. The text lives in local state, is trimmed
 * on submit and goes out through `run`, whose running state locks both the field and the cancel
 * button. The outcome then either leads to a login prompt or ends in a toast.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { firstText } from '@/core/api/readers';
import { LoginRequired } from '@/core/errors';
import { promptLoginFor } from '@/shell/access/failures';
import { AppTextInput } from '@/ui/controls/text-input';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';
import { TEXT } from '@/ui/text-sizes';

import { reportChatUser } from '../api';

const LONGEST_REASON = 200;

type ChatReportDialogProps = { visible: boolean; peerId: string; token?: string; onClose: () => void };

export function ChatReportDialog({ visible, peerId, token, onClose }: ChatReportDialogProps) {
  const [reason, setReason] = useState('');
  const [running, run] = useDeeds(null);
  const isSubmitting = running !== null;

  // Clears the reason before closing, because the text is the dialog's own state and would
  // otherwise greet the next opening.
  function close() {
    setReason('');
    onClose();
  }

  async function submit() {
    const content = reason.trim();
    // A reason of spaces alone trims to nothing and is stopped here, before any request.
    if (!content) return showAppToast({ message: '请输入举报理由', type: 'warning' });
    const end = await run('report', {
      send: async () => {
        // Thrown inside `send` so that a missing login comes back as an ordinary failed end, which
        // the login prompt below can pick up.
        if (!peerId || !token) throw new LoginRequired();
        return reportChatUser({ goods_id: peerId, content, token });
      },
      take: close,
      done: (reply) => firstText(reply?.msg),
      failed: '举报失败',
      doubt: '举报可能已经提交',
    });
    if (!end?.isSeen) return;
    // The login prompt gets the first chance at a failure. If it takes the error, the dialog
    // closes and no toast appears; otherwise the toast reports the end and a failed report keeps
    // its text.
    if (end.is !== 'done' && promptLoginFor(end.error, '/messages')) close();
    else toastEnd(end);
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
      onConfirm={submit}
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
    ...TEXT.body,
    alignSelf: 'stretch',
    height: 108,
    marginTop: 14,
    padding: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 255, 255, 0.16)',
    borderRadius: 14,
    backgroundColor: 'rgba(255, 255, 255, 0.08)',
    color: '#FFFFFF',
    textAlignVertical: 'top',
  },
});
