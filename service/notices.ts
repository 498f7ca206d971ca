import type { Live } from './live.ts';
import type { Party, Person } from './people.ts';
import { now } from './times.ts';

/** A comment, a like, or news from the platform. New followers are told of too, but not kept here. */
export type NoticeKind = 'ping' | 'zan' | 'xitong';

export type Notice = {
  id: number;
  kind: NoticeKind;
  at: number;
  from?: Party;
  /** Of the platform's news; `content` is then their whole text. */
  title?: string;
  content: string;
  post?: { id: number; image: string };
};

export type Notices = ReturnType<typeof createNotices>;

export function createNotices(live: Live) {
  const held = new Map<Person, Notice[]>();
  let lastId = 0;

  const announce = (to: Person, category: string, content: string, id?: number) =>
    live.tell([to.id], 'system.notification.created', {
      category,
      content,
      created_at: now(),
      notification_id: id,
      legacy_type: 'alltype',
      legacy_payload: {},
    });

  function add(to: Person, notice: Omit<Notice, 'id' | 'at'> & { at?: number }) {
    lastId += 1;
    const added = { at: now(), ...notice, id: lastId };
    held.set(to, [added, ...(held.get(to) ?? [])]);
    return added;
  }

  return {
    /** Without telling anybody: for what lay there before. */
    add,
    send: (to: Person, notice: Omit<Notice, 'id' | 'at'>) => {
      const { id, kind, title, content } = add(to, notice);
      announce(to, kind, title ?? content, id);
    },
    tellOfFollower: (to: Person, follower: Person) => announce(to, 'guanzhu', `${follower.nickname} 关注了你`),
    of: (person: Person, kind: NoticeKind) => (held.get(person) ?? []).filter((notice) => notice.kind === kind),
    find: (person: Person, id: number) => held.get(person)?.find((notice) => notice.id === id) ?? null,
  };
}
