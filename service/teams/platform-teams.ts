import { Refusal } from '../frame/calls.ts';
import type { Ground } from '../ground.ts';
import type { Party } from '../people/person.ts';

export type Role = 'captain' | 'vice_captain' | 'core' | 'member';
export type Member = { who: Party; role: Role };

export type Region = Record<`${'province' | 'city' | 'district'}_${'code' | 'name'}`, string>;

/** What a captain fills in. */
export type Profile = Record<'name' | 'logo' | 'cover' | 'intro' | 'industry' | 'announcement', string> & {
  region: Region;
};

export type Application = { id: number; who: Party; message: string };
export type Message = { id: number; who: Party; channel: string; content: string; at: number };

export type Honor = {
  id: number;
  tournament: string;
  project: string;
  squad: { id: number; name: string; players: Party[] };
  /** 0: took part. */
  rank: number;
  at: number;
};

export type PlatformTeam = Profile & {
  id: number;
  foundedAt: number;
  /** When the profile was last sent in, and what was held against it. */
  submittedAt: number;
  objection: string;
  isDisbanded: boolean;
  rating: string;
  matches: number;
  activity: number;
  /** The captain first. */
  members: Member[];
  /** The open ones only. */
  applications: Application[];
  /** Oldest first. */
  messages: Message[];
  /** Latest first. */
  honors: Honor[];
};

export const MEMBER_LIMIT = 100;

/** How long the platform looks at a profile, and a captain without an account at an application. */
const SECONDS_TO_DECIDE = 20;

export const CHANNELS = {
  all: '全部频道',
  lobby: '队内大厅',
  match: '比赛交流',
  chat: '日常闲聊',
  party: '组队开黑',
  recruit: '招新申请',
  notice: '管理通知',
};

export const memberOf = (team: PlatformTeam, userId: number) => team.members.find(({ who }) => who.id === userId);
export const roleIn = (team: PlatformTeam, { id }: Party) => memberOf(team, id)?.role ?? 'none';
export const applicationOf = (team: PlatformTeam, { id }: Party) => team.applications.find(({ who }) => who.id === id);

const isFull = (team: PlatformTeam) => team.members.length >= MEMBER_LIMIT;

/** A team on its first day. */
export const newTeam = (id: number, profile: Profile, captain: Party, at: number): PlatformTeam => ({
  ...profile,
  id,
  foundedAt: at,
  submittedAt: at,
  objection: '',
  isDisbanded: false,
  rating: '',
  matches: 0,
  activity: 0,
  members: [{ who: captain, role: 'captain' }],
  applications: [],
  messages: [],
  honors: [],
});

export type PlatformTeams = ReturnType<typeof createPlatformTeams>;

/** The standing teams. Who may ask for a change is the calls' business; what must hold after it, this one's. */
export function createPlatformTeams({ clock, people }: Ground, all: PlatformTeam[]) {
  /** Of applications and messages, above those of the sample data. */
  let lastId = 100_000;

  const teamOf = ({ id }: Party) => all.find((team) => memberOf(team, id)) ?? null;
  const appliedTo = (who: Party) => all.filter((team) => applicationOf(team, who));

  function reviewOf({ objection, submittedAt }: PlatformTeam) {
    if (objection) return 'rejected';
    return clock.hasPassed(submittedAt, SECONDS_TO_DECIDE) ? 'approved' : 'pending';
  }

  const isPublic = (team: PlatformTeam) => !team.isDisbanded && reviewOf(team) === 'approved';

  function refuseTakenName(name: string, own?: PlatformTeam) {
    if (all.some((team) => team !== own && !team.isDisbanded && team.name === name)) {
      throw new Refusal('该战队名称已被使用');
    }
  }

  function dropApplication(team: PlatformTeam, { id }: Party) {
    team.applications = team.applications.filter(({ who }) => who.id !== id);
  }

  /** A person is in one team at most, so their other applications end here too. */
  function admit(team: PlatformTeam, who: Party) {
    if (isFull(team)) throw new Refusal('战队人数已满');
    for (const other of appliedTo(who)) dropApplication(other, who);
    team.members.push({ who, role: 'member' });
  }

  /** An application can't be withdrawn and bars founding a team: a captain without an account answers by itself. */
  function decideInTime(team: PlatformTeam, who: Party) {
    clock.after(SECONDS_TO_DECIDE, () => {
      if (!applicationOf(team, who) || people.byId(team.members[0]!.who.id)) return;
      if (isFull(team)) dropApplication(team, who);
      else admit(team, who);
    });
  }

  return {
    all,
    /** Disbanded ones too. */
    byId: (id: number) => all.find((team) => team.id === id) ?? null,
    teamOf,
    appliedTo,
    reviewOf,
    isPublic,
    admit,
    dropApplication,

    found(profile: Profile, captain: Party) {
      if (teamOf(captain)) throw new Refusal('你已加入战队，不能再创建');
      if (appliedTo(captain).length > 0) throw new Refusal('你还有待审核的入队申请，暂时不能创建战队');
      refuseTakenName(profile.name);
      all.push(newTeam(Math.max(...all.map(({ id }) => id)) + 1, profile, captain, clock.now()));
    },

    change(team: PlatformTeam, profile: Profile) {
      refuseTakenName(profile.name, team);
      Object.assign(team, profile, { submittedAt: clock.now(), objection: '' });
    },

    apply(team: PlatformTeam, who: Party, message: string) {
      if (!isPublic(team)) throw new Refusal('战队尚未通过审核，暂不开放申请');
      if (teamOf(who)) throw new Refusal('你已加入战队，退出后才能申请');
      if (applicationOf(team, who)) throw new Refusal('你已申请过该战队，请等待队长审核');
      if (isFull(team)) throw new Refusal('战队人数已满');
      team.applications.unshift({ id: ++lastId, who, message });
      decideInTime(team, who);
    },

    remove(team: PlatformTeam, member: Member) {
      if (member.role === 'captain') throw new Refusal('队长不能退出，请先转让队长或解散战队');
      team.members = team.members.filter((other) => other !== member);
    },

    transfer(team: PlatformTeam, heir: Member) {
      team.members[0]!.role = 'member';
      heir.role = 'captain';
      team.members = [heir, ...team.members.filter((other) => other !== heir)];
      for (const { who } of team.applications) decideInTime(team, who);
    },

    disband(team: PlatformTeam) {
      Object.assign(team, { isDisbanded: true, members: [], applications: [] });
    },

    say(team: PlatformTeam, who: Party, channel: string, content: string) {
      team.messages.push({ id: ++lastId, who, channel, content, at: clock.now() });
    },
  };
}
