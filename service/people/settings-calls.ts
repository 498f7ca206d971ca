import { Refusal, text } from '../frame/calls.ts';
import type { Calls } from '../world.ts';
import type { Person } from './person.ts';

/** Those that a switch changes; whether somebody is verified is not theirs to say. */
const switches = ['is_tuisong', 'is_see_follow', 'is_see_fans'] as const;

/** Once on, it changes only with the password that it was switched on with. */
function switchTeenMode(me: Person, on: boolean, password: string, repeated: string) {
  if (on && !/^\d{4,6}$/.test(password)) throw new Refusal('请输入4到6位数字密码');
  if (on && password !== repeated) throw new Refusal('两次输入的密码不一致');
  if (me.settings.is_qsn && password !== me.teenPassword) throw new Refusal('青少年模式密码错误');
  me.teenPassword = on ? password : '';
  me.settings.is_qsn = on ? 1 : 0;
}

function changePassword(me: Person, password: string) {
  if (password.length < 6) throw new Refusal('密码至少 6 位');
  me.password = password;
}

export function settingsCalls({ signedIn }: Calls) {
  signedIn.post('/api/user/setindex', (_, me) => ({
    mobile: me.mobile,
    app_openid: 0,
    ...me.settings,
    news: [
      { id: 27, title: '用户协议' },
      { id: 31, title: '隐私政策' },
    ],
    regtype: 1,
  }));

  signedIn.post('/api/user/set_passmore', ({ type, key, zhi, password, password_confirm }, me) => {
    const setting = text(type);
    const on = text(key) === '1';
    if (setting === 'password') changePassword(me, text(zhi));
    else if (setting === 'is_qsn') switchTeenMode(me, on, text(password), text(password_confirm));
    else {
      const known = switches.find((name) => name === setting);
      if (!known) throw new Refusal('没有这个设置');
      me.settings[known] = on ? 1 : 0;
    }
  });
}
