import { type Asked, Refusal, fileAddress, page, text, whole } from '../frame/calls.ts';
import { talvoNumber } from '../people/people.ts';
import type { Party } from '../people/person.ts';
import { isOnline } from '../people/profile.ts';
import { canWithdraw } from '../registration/registrations.ts';
import { regionOf } from '../start/regions.ts';
import type { Calls, World } from '../world.ts';
import {
  type Application,
  CHANNELS,
  type Honor,
  MEMBER_LIMIT,
  type PlatformTeam,
  type Profile,
  applicationOf,
  memberOf,
  roleIn,
} from './platform-teams.ts';

const ROOT = '/api/v4/platform-team';
const A_DAY = 86_400;

const orders = new Map<string, (team: PlatformTeam) => number>([
  ['members', ({ members }) => members.length],
  ['activity', ({ activity }) => activity],
]);

const limitOf = (asked: Asked) => Math.min(Math.max(whole(asked.limit, 20), 1), 50);

function pageOf<T>(rows: T[], asked: Asked, record: (row: T) => object) {
  const { data, ...numbers } = page(rows, asked, limitOf(asked));
  return { list: data.map(record), ...numbers };
}

const playerRecord = (who: Party) => ({
  user_id: who.id,
  nickname: who.nickname,
  avatar: who.avatar,
  talvo_id: talvoNumber(who),
});

const applicationRecord = (team: PlatformTeam, { id, who, message }: Application) => ({
  id,
  nickname: who.nickname,
  talvo_id: talvoNumber(who),
  message,
  team_id: team.id,
  team_name: team.name,
});

const honorRecord = ({ id, tournament, project, squad, rank, at }: Honor) => ({
  id,
  comp_name: tournament,
  category_name: project,
  squad_id: squad.id,
  squad_name: squad.name,
  placement_rank: rank,
  confirmed_at: at,
  members: squad.players.map(playerRecord),
});

function readProfile(asked: Asked): Profile {
  const within = (value: unknown, least: number, most: number, what: string) => {
    const { length } = Array.from(text(value));
    if (length < least || length > most) throw new Refusal(`${what}需要 ${least}～${most} 个字符`);
    return text(value);
  };
  const region = regionOf(asked);
  if (!region) throw new Refusal('请选择所在地区');
  return {
    name: within(asked.name, 2, 24, '战队名称'),
    logo: fileAddress(asked.logo),
    cover: fileAddress(asked.cover),
    intro: within(asked.intro, 0, 200, '战队简介'),
    industry: within(asked.industry, 0, 100, '所属行业'),
    announcement: within(asked.announcement, 0, 200, '战队公告'),
    region,
  };
}

function channelOf(asked: Asked) {
  const channel = text(asked.channel);
  if (!Object.hasOwn(CHANNELS, channel)) throw new Refusal('频道不存在');
  return channel;
}

export function platformTeamCalls(calls: Calls, { platformTeams: teams, registrations, people, live, clock }: World) {
  const { get, post } = calls.family({ success: 200 }).signedIn;

  const teamRecord = (team: PlatformTeam) => ({
    id: team.id,
    name: team.name,
    logo: team.logo,
    cover: team.cover,
    intro: team.intro,
    industry: team.industry,
    announcement: team.announcement,
    member_count: team.members.length,
    member_limit: MEMBER_LIMIT,
    rating: team.rating,
    match_count: team.matches,
    created_days: Math.floor((clock.now() - team.foundedAt) / A_DAY),
    review_status: teams.reviewOf(team),
    review_reason: team.objection,
    ...team.region,
    activity_score: team.activity,
    status: team.isDisbanded ? 'disbanded' : 'active',
  });

  /** Offline, online or in a game; players without an account keep to one of the three. */
  function presenceOf({ id }: Party) {
    const person = people.byId(id);
    return person ? Number(isOnline(person, live)) : id % 3;
  }

  function anyTeam(asked: Asked) {
    const team = teams.byId(whole(asked.team_id));
    if (!team) throw new Refusal('战队不存在');
    return team;
  }

  function standingTeam(asked: Asked) {
    const team = anyTeam(asked);
    if (team.isDisbanded) throw new Refusal('战队已解散');
    return team;
  }

  function ledBy(me: Party, team: PlatformTeam) {
    if (roleIn(team, me) !== 'captain') throw new Refusal('只有队长可以进行此操作');
    return team;
  }

  function memberIn(team: PlatformTeam, userId: number) {
    const member = memberOf(team, userId);
    if (!member) throw new Refusal('该成员已不在战队中');
    return member;
  }

  function teamToTalkIn(asked: Asked, me: Party) {
    const team = standingTeam(asked);
    if (roleIn(team, me) === 'none') throw new Refusal('战队频道仅对成员开放');
    if (!teams.isPublic(team)) throw new Refusal('战队通过审核后才能使用频道');
    return team;
  }

  get(`${ROOT}/list`, (asked) => {
    const keyword = text(asked.keyword).toLowerCase();
    const weigh = orders.get(text(asked.sort)) ?? (() => 0);
    const found = teams.all
      .filter(teams.isPublic)
      .filter(({ id, name }) => name.toLowerCase().includes(keyword) || String(id).includes(keyword))
      .toSorted((one, other) => weigh(other) - weigh(one));
    return pageOf(found, asked, teamRecord);
  });

  get(`${ROOT}/mine`, (_, me) => {
    const team = teams.teamOf(me);
    return { team: team && teamRecord(team), my_role: team ? roleIn(team, me) : 'none' };
  });

  get(`${ROOT}/detail`, (asked, me) => {
    const team = standingTeam(asked);
    return {
      team: teamRecord(team),
      members: team.members.map(({ who, role }) => ({ ...playerRecord(who), role, online_status: presenceOf(who) })),
      my_role: roleIn(team, me),
      application_status: applicationOf(team, me) ? 'pending' : '',
    };
  });

  get(`${ROOT}/applications`, (asked, me) => {
    const team = ledBy(me, standingTeam(asked));
    return pageOf(team.applications, asked, (application) => applicationRecord(team, application));
  });

  get(`${ROOT}/my-applications`, (asked, me) =>
    pageOf(teams.appliedTo(me), asked, (team) => applicationRecord(team, applicationOf(team, me)!)),
  );

  get(`${ROOT}/honors`, (asked) => {
    const team = anyTeam(asked);
    return { team: teamRecord(team), ...pageOf(team.honors, asked, honorRecord) };
  });

  get(`${ROOT}/channels`, (asked, me) => {
    teamToTalkIn(asked, me);
    return { list: Object.entries(CHANNELS).map(([channel_key, name]) => ({ channel_key, name })) };
  });

  get(`${ROOT}/messages`, (asked, me) => {
    const { messages } = teamToTalkIn(asked, me);
    const channel = channelOf(asked);
    const list = messages
      .filter((message) => channel === 'all' || message.channel === channel)
      .slice(-limitOf(asked))
      .map(({ id, who, content, at }) => ({ id, ...playerRecord(who), content, created_at: at }));
    return { list };
  });

  post(`${ROOT}/messages`, (asked, me) => {
    const team = teamToTalkIn(asked, me);
    if (!text(asked.content)) throw new Refusal('消息不能为空');
    teams.say(team, me, channelOf(asked), text(asked.content));
  });

  post(`${ROOT}/create`, (asked, me) => teams.found(readProfile(asked), me));
  post(`${ROOT}/update`, (asked, me) => teams.change(ledBy(me, standingTeam(asked)), readProfile(asked)));
  post(`${ROOT}/disband`, (asked, me) => {
    const team = ledBy(me, standingTeam(asked));
    // Nobody could withdraw them afterwards.
    for (const squad of registrations.squads()) {
      if (squad.team === team && canWithdraw(squad)) registrations.withdraw(squad, squad.payments.at(-1)!);
    }
    teams.disband(team);
  });
  post(`${ROOT}/apply`, (asked, me) => teams.apply(standingTeam(asked), me, text(asked.message).slice(0, 100)));

  post(`${ROOT}/review`, (asked, me) => {
    const team = teams.teamOf(me);
    const application = team?.applications.find(({ id }) => id === whole(asked.application_id));
    if (!team || !application) throw new Refusal('申请不存在或已处理');
    ledBy(me, team);
    if (asked.decision === 'approved') teams.admit(team, application.who);
    else if (asked.decision === 'rejected') teams.dropApplication(team, application.who);
    else throw new Refusal('请选择同意或拒绝');
  });

  post(`${ROOT}/leave`, (asked, me) => {
    const team = standingTeam(asked);
    teams.remove(team, memberIn(team, me.id));
  });

  for (const action of ['remove', 'transfer'] as const) {
    post(`${ROOT}/${action}`, (asked, me) => {
      const team = ledBy(me, standingTeam(asked));
      teams[action](team, memberIn(team, whole(asked.user_id)));
    });
  }
}
