import { bindWechatApp } from '@/core/account/wechat';
import { callAsAccount } from '@/core/account/work';
import { LoginRequired } from '@/core/errors';
import { promptLoginFor } from '@/shell/access/failures';
import type { MaterialIconName } from '@/ui/icon-names';
import { useDeeds } from '@/ui/page/use-deeds';

import { updateMineSetting } from '../api';
import type { Settings } from './records';
import { SettingRow, SwitchRow } from './rows';
import { SETTINGS, type SettingsPage } from './use-settings';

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
  // Read again only after a lost answer: that waits for the other switches, and a refusal need not.
  const [running, run] = useDeeds(null);
  const { type, negated } = SENT_AS[name];

  async function save(isOn: boolean) {
    const end = await run('save', {
      send: () => {
        page.show({ [name]: isOn });
        return page
          .write(() => updateMineSetting({ type, value: isOn !== negated }))
          .catch((error: unknown) => {
            if (!(error instanceof LoginRequired)) page.show({ [name]: !isOn });
            throw error;
          });
      },
      failed: '设置保存失败',
    });
    if (!end?.isSeen || end.is === 'done' || promptLoginFor(end.error, SETTINGS)) return;
    if (end.is === 'unknown') await page.reload();
    if (page.latest()[name] !== isOn) page.tell(end.text);
  }

  return (
    <SwitchRow {...label} value={settings[name]} disabled={running !== null} onChange={(isOn) => void save(isOn)} />
  );
}

export function WechatRow({ page, settings }: RowProps) {
  const [running, run] = useDeeds(page.onShow);

  async function bind() {
    const end = await run('bind', {
      // Not a `write`: the user may stay in WeChat for long, and no load should wait for that.
      send: () => callAsAccount((token) => bindWechatApp({ token })),
      take: () => {
        page.stopLoading();
        page.show({ wechatBound: true });
      },
      isDone: () => page.latest().wechatBound,
      done: () => '微信绑定成功',
      failed: '微信绑定失败',
    });
    if (end?.isSeen && !(end.is !== 'done' && promptLoginFor(end.error, SETTINGS))) page.tell(end.text);
  }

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
