import { type Asked, Refusal, fileAddress, page, text, whole } from '../frame/calls.ts';
import { timeText } from '../frame/times.ts';
import type { Calls, World } from '../world.ts';
import { growthOf } from './experience.ts';
import type { Person } from './person.ts';
import { LONGEST_NAME, fansOf, publicRecord } from './profile.ts';

const traits = ['幽默', '耐心', '温柔', '声音好听', '技术流', '话痨', '夜猫子', '佛系', '指挥', '爱看比赛'];
const LONGEST_PAGE = 100;

const pageSize = (value: unknown) => Math.min(Math.max(whole(value, 20), 1), LONGEST_PAGE);

export function profileCalls({ signedIn }: Calls, world: World) {
  const { people, live } = world;

  signedIn.post('/api/four/GetUser_mine', (_, me) => publicRecord(me, world));
  signedIn.post('/api/User/index', (_, me) => ({ userinfo: { id: me.id, money: me.money } }));

  signedIn.post('/api/four/GetUser', (_, me) => ({
    userinfo: publicRecord(me, world),
    biaoqian: [...new Set([...traits, ...me.tags])].map((name) => ({
      name,
      checked: me.tags.includes(name) ? 1 : 0,
    })),
  }));

  signedIn.post('/api/four/userset', (asked, me) => {
    const nickname = text(asked.nickname);
    const intro = text(asked.dec);
    if (!nickname || nickname.length > LONGEST_NAME) throw new Refusal(`昵称应为 1 到 ${LONGEST_NAME} 个字`);
    if (intro.length > 100) throw new Refusal('个性签名最多 100 个字');
    const birthday = text(asked.shengri);
    Object.assign(me, {
      nickname,
      intro,
      sex: whole(asked.sex) === 2 ? 2 : 1,
      avatar: fileAddress(asked.avatar),
      cover: fileAddress(asked.bg_img),
      birthday: /^\d{4}-(0[1-9]|1[0-2])-(0[1-9]|[12]\d|3[01])$/.test(birthday) ? birthday : '',
      height: text(asked.shengao),
      weight: text(asked.tizhong),
      job: text(asked.zhiye),
      city: text(asked.city),
      tags: text(asked.tags).split('@').filter(Boolean),
      voice: { url: fileAddress(asked.voc), seconds: whole(asked.vocsen) },
    } satisfies Partial<Person>);
  });

  signedIn.post('/api/user/deluser', (_, me) => {
    people.remove(me);
    live.dismiss(me.id);
  });

  signedIn.post('/api/user/experience-log', (asked, me) => {
    const rows = growthOf(me).map(({ event, experience, at }, index, { length }) => ({
      id: length - index,
      event_name: event,
      exp: experience,
      created_at_text: timeText(at),
    }));
    return page(rows, asked, pageSize(asked.page_size));
  });

  signedIn.post('/api/user/money_log', (asked, me) => {
    const rows = me.entries.map(({ amount, description, at }, index, { length }) => ({
      id: length - index,
      money: amount > 0 ? `+${amount}` : String(amount),
      description,
      create_time: timeText(at),
    }));
    return page(rows, asked);
  });

  signedIn.post('/api/user/blacklist/list', (asked, me) => {
    const rows = [...me.blocked].reverse().flatMap(([id, since]) => {
      const person = people.byId(id);
      return person
        ? [{ user_id: id, nickname: person.nickname, avatar: person.avatar, create_time: timeText(since) }]
        : [];
    });
    return page(rows, asked, pageSize(asked.limit));
  });
  signedIn.post('/api/user/blacklist/remove', ({ user_id }, me) => {
    if (!me.blocked.delete(whole(user_id))) throw new Refusal('该用户不在黑名单中');
  });

  const listed = ({ id, nickname, avatar, intro }: Person, since: number) => ({
    id,
    nickname,
    avatar,
    dec: intro,
    create_time: timeText(since),
  });

  /** One's own lists, or those that somebody else doesn't hide. */
  const lookAt = (asked: Asked, me: Person, secret: 'is_see_follow' | 'is_see_fans') => {
    const person = whole(asked.user_id) ? people.byId(whole(asked.user_id)) : me;
    if (!person) throw new Refusal('用户不存在');
    if (person !== me && person.settings[secret]) throw new Refusal('对方隐藏了该列表');
    return person;
  };
  const visibleTo = (me: Person) => (person: Person) => !me.blocked.has(person.id);

  signedIn.post('/api/index/followList', (asked, me) => {
    const followed = [...lookAt(asked, me, 'is_see_follow').follows].reverse();
    const rows = followed.flatMap(([id, since]) => {
      const person = people.byId(id);
      return person && visibleTo(me)(person) ? [listed(person, since)] : [];
    });
    return page(rows, asked);
  });

  signedIn.post('/api/index/fansList', (asked, me) => {
    const fans = fansOf(people, lookAt(asked, me, 'is_see_fans')).filter(({ fan }) => visibleTo(me)(fan));
    return page(
      fans.map(({ fan, at }) => listed(fan, at)),
      asked,
    );
  });
}
