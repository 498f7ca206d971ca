import { randomInt } from 'node:crypto';

import { type Asked, Refusal, fileAddress, text, whole } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import { LONGEST_NAME } from './profile.ts';

/** So many wrong codes, and a number gets no new one for a minute. */
const MOST_MISSES = 5;
const PAUSE = 60;

export function signInCalls({ open, signedIn }: Calls, world: World) {
  const { people, wallet, notices, smsCodes, invitations, clock } = world;
  /** By number, since the last right one: a new code begins no new count. */
  const misses = new Map<string, number>();

  open.post('/api/login/sendsms', ({ mobile }) => {
    const number = text(mobile);
    if (!/^1\d{10}$/.test(number)) throw new Refusal('请输入正确的手机号');
    if ((misses.get(number) ?? 0) >= MOST_MISSES) throw new Refusal('验证码错误次数过多，请稍后再试');
    const code = String(randomInt(1000, 10_000));
    smsCodes.set(number, code);
    console.log(`验证码  ${number}  ${code}`);
    return {};
  });

  function checkCode(mobile: string, code: string) {
    const sent = smsCodes.get(mobile);
    if (sent && sent !== code) countMiss(mobile);
    if (!sent || sent !== code) throw new Refusal('验证码错误或已过期');
    smsCodes.delete(mobile);
    misses.delete(mobile);
  }

  function countMiss(mobile: string) {
    const count = (misses.get(mobile) ?? 0) + 1;
    misses.set(mobile, count);
    if (count < MOST_MISSES) return;
    smsCodes.delete(mobile);
    clock.after(PAUSE, () => misses.delete(mobile));
  }

  function findByPassword(mobile: string, password: string) {
    const person = people.byMobile(mobile);
    if (!person) throw new Refusal('没有该账号');
    if (person.password !== password) throw new Refusal('账号或密码错误');
    return person;
  }

  function register(mobile: string, nickname: string, avatar: string, inviterId: number) {
    const name = nickname.slice(0, LONGEST_NAME) || `玩家${mobile.slice(-4)}`;
    // Until they choose one, they sign in by code only.
    const person = people.add({ mobile, nickname: name, password: '', sex: 0, ...(avatar && { avatar }) });
    wallet.earn(person, 100, '新人礼包');
    notices.add(person, {
      kind: 'xitong',
      title: '欢迎来到 Talvo电竞',
      content: '100 钻石新人礼包已到账。完善资料，让更多玩家认识你。',
    });
    const inviter = people.byId(inviterId);
    if (inviter) invitations.welcome(person, inviter);
    return person;
  }

  function enter({ mobile, code, password, nickname, avatar, daren_id }: Asked) {
    const number = text(mobile);
    if (text(password)) return session(findByPassword(number, text(password)));
    checkCode(number, text(code));
    return session(people.byMobile(number) ?? register(number, text(nickname), fileAddress(avatar), whole(daren_id)));
  }

  const session = (person: Parameters<typeof people.signIn>[0]) => ({
    login_token: people.signIn(person),
    user_id: person.id,
    nickname: person.nickname,
    avatar: person.avatar,
    open_id: '',
  });

  open.post('/api/login/mobileLogin', enter);
  open.post('/api/login/mobileLogin_wxcode', enter);
  for (const path of ['/api/login/h5wxcode', '/api/login/wxapp_login']) {
    open.post(path, () => {
      throw new Refusal('本地服务没有接入微信');
    });
  }
  signedIn.post('/api/user/wx_app_bd', () => {
    throw new Refusal('本地服务没有接入微信');
  });
}
