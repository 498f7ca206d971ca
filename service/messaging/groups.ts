import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';
import { type Conversation, type Message, markRead, messageFrame, write } from './conversations.ts';

/** 0 has asked, 1 is in, 2 was refused. */
export type Member = { id: number; person: Person; status: 0 | 1 | 2; at: number };

export type Group = Conversation & {
  id: number;
  title: string;
  intro: string;
  image: string;
  owner: Person;
  /** Whether anybody may join without asking. */
  autoJoin: boolean;
  /** By the platform; until then nobody can talk in it. */
  approved: boolean;
  members: Member[];
};

type Change = 'join' | 'apply' | 'approve' | 'reject' | 'kick';

export const memberIn = (group: Group, person: Person) => group.members.find((member) => member.person === person);
export const membersOf = (group: Group) => group.members.filter(({ status }) => status === 1);
export const isMember = (group: Group, person: Person) => memberIn(group, person)?.status === 1;

export type Groups = ReturnType<typeof createGroups>;

export function createGroups({ clock, live }: Ground) {
  const all: Group[] = [];
  let lastMember = 0;

  function admit(group: Group, person: Person, status: Member['status'], at = clock.now()): Member {
    lastMember += 1;
    const member: Member = { id: lastMember, person, status, at };
    group.members.push(member);
    // What was said before is no news to a newcomer.
    markRead(group, person);
    return member;
  }

  const everybody = (group: Group) => membersOf(group).map(({ person }) => person.id);

  return {
    all,
    admit,
    byId: (id: number) => all.find((group) => group.id === id) ?? null,

    found: (plan: Pick<Group, 'title' | 'intro' | 'image' | 'owner' | 'autoJoin' | 'approved'>): Group => {
      const group = { ...plan, id: 6001 + all.length, members: [], messages: [], read: new Map() };
      all.push(group);
      admit(group, plan.owner, 1);
      return group;
    },

    send: (group: Group, from: Person, message: Pick<Message, 'content'> & Partial<Message>) => {
      const written = write(group, { at: clock.now(), ...message, from });
      live.tell(everybody(group), 'group.message.created', { ...messageFrame(written), group_id: group.id });
      return written;
    },

    /** Whoever it is about hears of it too, though no longer one of them. */
    tellOfChange: (group: Group, { person }: Member, action: Change) =>
      live.tell([...everybody(group), group.owner.id, person.id], 'group.member.changed', {
        group_id: group.id,
        target_uid: person.id,
        action,
      }),
  };
}
