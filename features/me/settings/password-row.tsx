import { useState } from 'react';

import { requireSessionToken } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { updateMinePassword } from '@/core/profile/mine';
import { useAction } from '@/core/use-action';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';

import { ErrorLine } from '../kit/error-line';
import { SettingRow } from './rows';
import { SecretField } from './secret-field';
import { type SettingsPage, askToLogIn } from './use-settings';

const ASK_PASSWORD = '请输入新密码';
const CLOSED = { visible: false, password: '', error: '' };

export function PasswordRow({ page }: { page: SettingsPage }) {
  const [form, setForm] = useState(CLOSED);
  const [running, run] = useAction<'submit'>();
  const edit = (change: Partial<typeof form>) => setForm((now) => ({ ...now, ...change }));
  const close = () => setForm(CLOSED);

  function submit() {
    const password = form.password.trim();
    if (!password) return edit({ error: ASK_PASSWORD });
    void run('submit', async (isHere) => {
      edit({ error: '' });
      try {
        await updateMinePassword({ password, token: await requireSessionToken() });
        close();
        page.tell('修改成功');
      } catch (error) {
        if (!isLoginRequiredError(error)) edit({ error: errorText(error, '密码修改失败') });
        else if (isHere()) askToLogIn();
      }
    });
  }

  return (
    <>
      <SettingRow icon="lock-reset" title="修改密码" onPress={() => setForm({ ...CLOSED, visible: true })} />
      <AppConfirmDialog
        visible={form.visible}
        icon="lock-reset"
        title="修改密码"
        message="请输入新的登录密码"
        showCloseButton
        confirmLabel="提交"
        isRunning={running !== null}
        onCancel={close}
        onConfirm={submit}
      >
        <SecretField
          placeholder={ASK_PASSWORD}
          autoComplete="new-password"
          value={form.password}
          onChangeText={(password) => edit({ password, error: '' })}
          onSubmitEditing={submit}
        />
        <ErrorLine text={form.error} />
      </AppConfirmDialog>
    </>
  );
}
