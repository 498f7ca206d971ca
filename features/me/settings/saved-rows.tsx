import { requireSessionToken } from '@/core/account/session';
import { bindWechatApp } from '@/core/account/wechat';
import { errorText } from '@/core/errors';
import { updateMineSetting } from '@/core/profile/mine';
import { useAction } from '@/core/use-action';
import { isLoginRequiredError } from '@/shell/access/login-required';
import type { MaterialIconName } from '@/ui/icon-names';

import type { Settings } from './records';
import { SettingRow, SwitchRow } from './rows';
import { type SettingsPage, askToLogIn } from './use-settings';

export const DONE_COLOR = '#75F0A3';

type RowProps = { page: SettingsPage; settings: Settings };

/** What the service calls each switch. A negated one is on where the service's setting is off. */
const SENT_AS = {
  pushEnabled: { type: 'is_tuisong', negated: false },
  followVisible: { type: 'is_see_follow', negated: true },
  fansVisible: { type: 'is_see_fans', negated: true },
};

type SavedSwitchProps = RowProps & { name: keyof typeof SENT_AS; icon: MaterialIconName; title: string };

/** Moves at once, and goes back if the service refuses. Each is busy by itself. */
export function SavedSwitch({ page, settings, name, ...label }: SavedSwitchProps) {
  const [running, run] = useAction<'save'>();

  const save = (isOn: boolean) =>
    run('save', async (isHere) => {
      const { type, negated } = SENT_AS[name];
      const value = isOn !== negated;
      page.show({ [name]: isOn });
      try {
        await page.write(async () => updateMineSetting({ type, value, token: await requireSessionToken() }));
      } catch (error) {
        if (!isHere()) return;
        if (isLoginRequiredError(error)) return askToLogIn();
        page.show({ [name]: settings[name] });
        page.tell(errorText(error, '设置保存失败'));
      }
    });

  return (
    <SwitchRow {...label} value={settings[name]} disabled={running !== null} onChange={(isOn) => void save(isOn)} />
  );
}

export function WechatRow({ page, settings }: RowProps) {
  const [running, run] = useAction<'bind'>();

  // Not a `write`: the user may stay in WeChat for good, and no load should wait for that.
  const bind = () =>
    run('bind', async (isHere) => {
      try {
        await bindWechatApp({ token: await requireSessionToken() });
        page.stopLoading();
        page.show({ wechatBound: true });
        page.tell('微信绑定成功');
      } catch (error) {
        if (!isLoginRequiredError(error)) page.tell(errorText(error, '微信绑定失败'));
        else if (isHere()) askToLogIn();
      }
    });

  if (settings.wechatBound) return <SettingRow icon="wechat" title="微信" value="已绑定" valueColor={DONE_COLOR} />;
  return (
    <SettingRow
      icon="wechat"
      title="微信"
      value={running ? '绑定中' : '未绑定'}
      showChevron
      onPress={running ? undefined : () => void bind()}
    />
  );
}
