import { Refusal, page, text, whole } from '../frame/calls.ts';
import { talvoNumber } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import type { Guild } from './guilds.ts';

const PAGE_SIZE = 10;
const NO_GUILD = 4;

const guildRecord = ({ id, title, intro, founder }: Guild) => ({
  id,
  team_id: id,
  title,
  dec: intro,
  // Not every guild has chosen a picture.
  image: id % 9 ? `/pictures/crest/${id % 12}.svg` : '',
  nickname: founder.nickname,
  user_id: founder.id,
});

export function guildCalls({ signedIn }: Calls, { guilds, people }: World) {
  function own(me: Person, id?: unknown) {
    const guild = guilds.foundedBy(me);
    if (!guild || (id !== undefined && guild.id !== whole(id))) throw new Refusal('只有会长可以操作');
    return guild;
  }

  signedIn.post('/api/games/mygonghui', (_, me) => {
    const membership = guilds.membershipOf(me);
    if (!membership) return null;
    const { image, ...guild } = guildRecord(membership.guild);
    return { ...guild, avatar: image, team_sh: membership.isApproved ? 1 : 2 };
  });

  signedIn.post('/api/games/gonghuilist', (asked) => {
    const keys = text(asked.keys);
    const found = guilds.listed().filter(({ id, title }) => title.includes(keys) || String(id) === keys);
    return page(found.map(guildRecord), asked, PAGE_SIZE);
  });

  signedIn.post('/api/games/regteam', ({ id }, me) => {
    const guild = guilds.listed().find((listed) => listed.id === whole(id));
    if (!guild) throw new Refusal('公会不存在');
    guilds.apply(guild, me);
  });

  signedIn.post('/api/games/team_apply_cancel', (_, me) => {
    if (guilds.membershipOf(me)?.isApproved !== false) throw new Refusal('没有可撤销的公会申请');
    guilds.leave(me);
  });

  signedIn.post('/api/games/team_index', (_, me) => {
    const guild = guilds.foundedBy(me);
    const team = guild && {
      ...guildRecord(guild),
      status: guild.status,
      liyou: '',
      // Orders give a guild no share.
      feilv: 0,
      reguser: guilds.membersOf(guild, true).length,
      reguserwei: guilds.membersOf(guild, false).length,
    };
    return { userInfo: { avatar: me.avatar, nickname: me.nickname }, team: team ?? { status: NO_GUILD } };
  });

  signedIn.post('/api/games/team_reg', ({ title, dec }, me) => {
    if (!text(title) || !text(dec)) throw new Refusal('名称必填，介绍必填');
    guilds.found(me, text(title), text(dec));
  });

  signedIn.post('/api/games/team_del', ({ id = 0 }, me) => guilds.withdraw(own(me, id)));

  signedIn.post('/api/games/team_user', (asked, me) => {
    const members = guilds.membersOf(own(me, asked.id ?? 0), whole(asked.type) !== 2).map(({ person }) => ({
      id: person.id,
      nickname: person.nickname,
      avatar: person.avatar,
      talvo_id: talvoNumber(person),
    }));
    return page(members, asked, PAGE_SIZE);
  });

  signedIn.post('/api/games/team_user_pass', ({ id, type }, me) => {
    const guild = own(me);
    const person = people.byId(whole(id));
    const membership = person && guilds.membershipOf(person);
    if (membership?.guild !== guild) throw new Refusal('该陪陪不在你的公会');
    if (whole(type) === 1) membership.isApproved = true;
    else if (whole(type) === 2) guilds.leave(membership.person);
    else throw new Refusal('不支持的操作');
  });
}
