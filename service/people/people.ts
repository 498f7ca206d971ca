import { randomUUID } from 'node:crypto';

import { experienceFor } from './experience.ts';
import type { Party, Person } from './person.ts';
import { type Sketch, befriend, others, ready } from './sample/people.ts';
import { earlierEntries } from './wallet.ts';

/** The ready accounts that the start prints; every password is the same. */
export const PASSWORD = 'talvo123';
export const readyAccounts = ready.map(({ role, mobile }) => ({ role, mobile }));

export const isReadyAccount = ({ mobile }: Person) => ready.some((account) => account.mobile === mobile);

export const helpDesk: Party = { id: 1, nickname: '官方客服', avatar: '/pictures/avatar/1.svg' };

/** The number that people tell each other, apart from the id. */
export const talvoNumber = ({ id }: Party) => String(id * 7 + 810_000);

export type People = ReturnType<typeof createPeople>;

/** Everybody the service knows, and who is signed in. */
export function createPeople() {
  const all: Person[] = [];
  const tokens = new Map<string, Person>();
  let lastId = 10_000;

  function add({ settings, lv = 1, ...sketch }: Sketch): Person {
    lastId += 1;
    const person: Person = {
      id: lastId,
      password: PASSWORD,
      teenPassword: '',
      avatar: `/pictures/avatar/${lastId}.svg`,
      initial: sketch.nickname.slice(0, 1),
      sex: lastId % 2 ? 1 : 2,
      intro: '',
      city: '',
      birthday: '',
      height: '',
      weight: '',
      job: '',
      tags: [],
      cover: '',
      voice: { url: '', seconds: 0 },
      badges: [],
      entranceEffect: null,
      worn: {},
      vip: 0,
      likes: 0,
      isAround: false,
      wealth: 0,
      charm: 0,
      experience: experienceFor(lv),
      growth: [],
      money: 0,
      entries: earlierEntries(sketch.money ?? 0),
      netbarNo: '',
      decides: false,
      follows: new Map(),
      blocked: new Map(),
      settings: { is_renzheng: 0, is_tuisong: 1, is_see_follow: 0, is_see_fans: 0, is_qsn: 0, ...settings },
      ...sketch,
    };
    all.push(person);
    return person;
  }

  for (const { role: _, ...sketch } of ready) add({ ...sketch, decides: true });
  others.forEach(add);
  befriend(all);

  return {
    all,
    add,
    byId: (id: number) => all.find((person) => person.id === id) ?? null,
    byMobile: (mobile: string) => all.find((person) => person.mobile === mobile) ?? null,
    /** For sample data, which knows that they are there. */
    named: (nickname: string) => all.find((person) => person.nickname === nickname)!,
    byToken: (token: string) => tokens.get(token) ?? null,
    signIn: (person: Person) => {
      const token = randomUUID();
      tokens.set(token, person);
      person.decides = true;
      return token;
    },
    /** What they wrote stays, without their name. */
    remove: (person: Person) => {
      all.splice(all.indexOf(person), 1);
      for (const other of all) other.follows.delete(person.id);
      for (const [token, owner] of tokens) if (owner === person) tokens.delete(token);
      Object.assign(person, { nickname: '已注销用户', avatar: '', decides: false });
    },
  };
}
