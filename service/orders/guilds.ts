import { Refusal } from '../frame/calls.ts';
import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';

const REVIEW_SECONDS = 20;
export const UNDER_REVIEW = 0;
export const APPROVED = 1;

export type Guild = { id: number; founder: Person; title: string; intro: string; status: number };
type Membership = { guild: Guild; person: Person; isApproved: boolean };

export function createGuilds({ clock, people }: Ground) {
  const guilds = new Map<Person, Guild>();
  const memberships = new Map<Person, Membership>();
  let lastId = 7000;

  function add(founder: Person, title: string, intro: string, status = APPROVED): Guild {
    lastId += 1;
    const guild = { id: lastId, founder, title, intro, status };
    guilds.set(founder, guild);
    return guild;
  }

  function enrol(guild: Guild, person: Person, isApproved = false): Membership {
    const membership = { guild, person, isApproved };
    memberships.set(person, membership);
    return membership;
  }

  return {
    add,
    enrol,
    foundedBy: (person: Person) => guilds.get(person) ?? null,
    membershipOf: (person: Person) => memberships.get(person) ?? null,
    listed: () =>
      [...guilds.values()].filter(({ status, founder }) => status === APPROVED && people.all.includes(founder)),
    membersOf: (guild: Guild, isApproved: boolean) =>
      [...memberships.values()].filter((member) => member.guild === guild && member.isApproved === isApproved),
    leave: (person: Person) => void memberships.delete(person),

    found(founder: Person, title: string, intro: string) {
      if (guilds.has(founder)) throw new Refusal('你已申请过公会');
      const guild = add(founder, title, intro, UNDER_REVIEW);
      clock.after(REVIEW_SECONDS, () => (guild.status = APPROVED));
    },

    withdraw(guild: Guild) {
      if (guild.status === APPROVED) throw new Refusal('公会已通过审核，不能重新申请');
      guilds.delete(guild.founder);
    },

    apply(guild: Guild, person: Person) {
      if (guild.founder === person) throw new Refusal('不能加入自己的公会');
      if (memberships.has(person)) throw new Refusal('你已加入或申请了公会');
      const membership = enrol(guild, person);
      if (!guild.founder.decides) clock.after(REVIEW_SECONDS, () => (membership.isApproved = true));
    },
  };
}
