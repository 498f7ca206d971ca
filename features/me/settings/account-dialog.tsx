import { useNavigation } from 'expo-router';
import { useRef, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { clearAccountSession } from '@/core/account/lifecycle';
import { LoginRequired } from '@/core/errors';
import { getMineSettings } from '@/core/profile/mine';
import { useAction } from '@/core/use-action';
import { logOut } from '@/shell/access/account-on-show';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { warn } from '@/shell/warn';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { useDeeds } from '@/ui/page/use-deeds';

import { deleteMineAccount } from '../api';
import { DANGER } from './rows';
import { SETTINGS, type SettingsPage } from './use-settings';

export const ACCOUNT_ACTIONS = {
  deleteAccount: {
    icon: 'account-remove-outline',
    title: '账号注销',
    message: '账号注销为不可恢复操作，将视为你主动放弃个人信息、发布内容、虚拟币等权益。',
    label: '确认注销',
    unfinished: '账号已注销，本地状态清理未完成，请重试',
  },
  logout: {
    icon: 'logout',
    title: '退出登录',
    message: '确认退出当前账号吗？',
    label: '退出',
    unfinished: '退出未完成，请重试',
  },
} as const;
export type AccountAction = keyof typeof ACCOUNT_ACTIONS;

type AccountActionState = { hasStartedLocalCleanup: boolean; errorMessage: string };
const ASKING: AccountActionState = { hasStartedLocalCleanup: false, errorMessage: '' };

type AccountDialogProps = { page: SettingsPage; action: AccountAction | null; onClose: () => void };

/** After a lost answer: the service asks for a login where it no longer knows the account. */
async function isGone() {
  const ticket = accountSessionGuard.beginAccountSessionRead();
  try {
    await getMineSettings();
    return false;
  } catch (error) {
    // The next account stays signed in.
    if (error instanceof LoginRequired) return accountSessionGuard.isAccountSessionReadCurrent(ticket);
    throw error;
  }
}

/** Once the phone has begun to forget the account there is no way back, and another try repeats only that. */
export function AccountDialog({ page, action, onClose }: AccountDialogProps) {
  const [{ hasStartedLocalCleanup, errorMessage }, setState] = useState(ASKING);
  const navigation = useNavigation();
  const [running, run] = useAction<'leave'>();
  const [, runDeletion] = useDeeds(null);
  /** The deletion has been asked for, and nothing has shown since that the account lives. */
  const mayBeGone = useRef(false);
  const { icon, title, message, label, unfinished } = ACCOUNT_ACTIONS[action ?? 'logout'];
  const isWorking = running !== null;
  const isLocked = isWorking || hasStartedLocalCleanup;

  /** True when the service has deleted the account that is still signed in here. */
  async function deleteAtService(): Promise<boolean> {
    const end = await runDeletion('delete', {
      // With a login that has lapsed, a lost answer would pass for a deletion.
      prepare: () => getMineSettings(),
      send: () => {
        mayBeGone.current = true;
        return deleteMineAccount();
      },
      isDone: async () => (mayBeGone.current &&= await isGone()),
      failed: '账号注销失败',
    });
    if (!end) return false;
    if (end.is === 'done') return true;
    if (!end.isSeen) return false;
    // Without a code it is not the service that asks for a login: nobody is signed in.
    if (end.error instanceof LoginRequired && end.error.businessCode === undefined) showGlobalLoginPrompt(SETTINGS);
    else page.tell(end.text);
    return false;
  }

  const confirm = () =>
    run('leave', async () => {
      page.stopLoading();
      if (action === 'deleteAccount' && !hasStartedLocalCleanup && !(await deleteAtService())) return;
      setState({ hasStartedLocalCleanup: true, errorMessage: '' });
      // Success takes this screen with it. Whoever has left it meanwhile is signed out, but sent nowhere.
      await (navigation.isFocused() ? logOut() : clearAccountSession()).catch((error: unknown) => {
        warn('本地登录态清理失败')(error);
        setState({ hasStartedLocalCleanup: true, errorMessage: unfinished });
      });
    });

  return (
    <AppConfirmDialog
      visible={action !== null}
      icon={icon}
      iconColor={DANGER.color}
      iconBackgroundColor={DANGER.plate}
      title={title}
      message={errorMessage || message}
      showCloseButton={!hasStartedLocalCleanup}
      confirmLabel={errorMessage ? '重试' : label}
      isRunning={isWorking}
      mayCancel={!isLocked}
      // A way back that does nothing, or the page beneath would be left while the account is deleted.
      onRequestClose={isWorking ? () => {} : isLocked ? undefined : onClose}
      onCancel={onClose}
      onConfirm={() => void confirm()}
    />
  );
}
