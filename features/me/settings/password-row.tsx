import { useState } from 'react';

import { promptLoginFor } from '@/shell/access/failures';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { useDeeds } from '@/ui/page/use-deeds';

import { updateMinePassword } from '../api';
import { SettingRow } from './rows';
import { SecretField } from './secret-field';
import { SETTINGS, type SettingsPage } from './use-settings';

const ASK_PASSWORD = '请输入新密码';
const CLOSED = { visible: false, password: '', error: '' };

export function PasswordRow({ page }: { page: SettingsPage }) {
  const [form, setForm] = useState(CLOSED);
  const [running, run] = useDeeds(null);
  const edit = (change: Partial<typeof form>) => setForm((now) => ({ ...now, ...change }));
  const close = () => setForm(CLOSED);

  async function submit() {
    const password = form.password.trim();
    if (!password) return edit({ error: ASK_PASSWORD });
    edit({ error: '' });
    const end = await run('submit', {
      send: () => updateMinePassword({ password }),
      done: () => '修改成功',
      failed: '密码修改失败',
      isHarmless: true,
    });
    if (!end?.isSeen) return;
    if (end.is !== 'done') return promptLoginFor(end.error, SETTINGS) || edit({ error: end.text });
    close();
    page.tell(end.text);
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
          error={form.error}
          onChangeText={(password) => edit({ password, error: '' })}
          onSubmitEditing={submit}
        />
      </AppConfirmDialog>
    </>
  );
}
