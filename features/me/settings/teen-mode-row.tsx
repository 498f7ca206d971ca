import { useRouter } from 'expo-router';
import { useState } from 'react';

import { switchTeenMode } from '@/core/account/teen-mode';
import { promptLoginFor } from '@/shell/access/failures';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { useDeeds } from '@/ui/page/use-deeds';

import { SwitchRow } from './rows';
import { SecretField } from './secret-field';
import { SETTINGS, type SettingsPage } from './use-settings';

const ASK_PASSWORD = '请输入青少年模式密码';
const DIFFERENT = '两次输入的密码不一致';
const DIGITS = { keyboardType: 'number-pad', maxLength: 6 } as const;
const CLOSED = { visible: false, enabling: false, password: '', repeated: '', error: '' };

function findMistake(enabling: boolean, password: string, repeated: string): string {
  if (!enabling) return password ? '' : ASK_PASSWORD;
  if (!/^\d{4,6}$/.test(password)) return '请输入4到6位数字密码';
  return password === repeated ? '' : DIFFERENT;
}

/** The switch stays where it is until service and phone both have the change. */
export function TeenModeRow({ page, isOn }: { page: SettingsPage; isOn: boolean }) {
  const router = useRouter();
  const [form, setForm] = useState(CLOSED);
  const [running, run] = useDeeds(page.onShow);
  const { enabling } = form;
  const edit = (change: Partial<typeof form>) => setForm((now) => ({ ...now, ...change }));
  const close = () => setForm(CLOSED);

  async function confirm() {
    const password = form.password.trim();
    const repeated = form.repeated.trim();
    const mistake = findMistake(enabling, password, repeated);
    edit({ error: mistake });
    if (mistake) return;
    const end = await run('switch', {
      send: () =>
        page.write(() =>
          switchTeenMode({ key: enabling ? 1 : 0, password, ...(enabling && { password_confirm: repeated }) }),
        ),
      take: () => page.show({ teenMode: enabling }),
      isDone: () => page.latest().teenMode === enabling,
      failed: '青少年模式设置失败',
      isHarmless: !enabling,
    });
    if (end?.is === 'done') {
      close();
      // Also from wherever the user has gone meanwhile: that is closed to them now.
      if (enabling) router.replace('/events');
    } else if (end?.isSeen && !promptLoginFor(end.error, SETTINGS)) edit({ error: end.text });
  }

  return (
    <>
      <SwitchRow
        icon="account-school-outline"
        title="青少年模式"
        value={isOn}
        disabled={running !== null}
        onChange={(wanted) => setForm({ ...CLOSED, visible: true, enabling: wanted })}
      />
      <AppConfirmDialog
        visible={form.visible}
        icon="account-school-outline"
        title={enabling ? '开启青少年模式' : '关闭青少年模式'}
        message={enabling ? '请设置青少年模式独立密码' : '请输入青少年模式独立密码'}
        showCloseButton={running === null}
        confirmLabel="确认"
        isRunning={running !== null}
        mayCancel={running === null}
        // A way back that does nothing, or the page beneath would be left while the mode changes.
        onRequestClose={running === null ? close : () => {}}
        onCancel={close}
        onConfirm={confirm}
      >
        <SecretField
          {...(enabling && DIGITS)}
          placeholder={enabling ? '请设置4到6位数字密码' : ASK_PASSWORD}
          value={form.password}
          error={form.error === DIFFERENT ? '' : form.error}
          onChangeText={(password) => edit({ password, error: '' })}
        />
        {enabling && (
          <SecretField
            {...DIGITS}
            placeholder="请再次输入密码"
            value={form.repeated}
            error={form.error === DIFFERENT ? DIFFERENT : ''}
            onChangeText={(repeated) => edit({ repeated, error: '' })}
          />
        )}
      </AppConfirmDialog>
    </>
  );
}
