import type { Ground } from '../ground.ts';
import type { Party, Person } from '../people/person.ts';

/** A comment, a like, or news from the platform. New followers are told of too, but not kept here. */
export type NoticeKind = 'ping' | 'zan' | 'xitong';

export type Notice = {
  id: number;
  to: Person;
  kind: NoticeKind;
  at: number;
  from?: Party;
  /** Of the platform's news; `content` is then their whole text. */
  title?: string;
  content: string;
  post?: { id: number; image: string };
  /** Fields of its row by which a client opens what it is about, like a registration. */
  link?: Record<string, string | number | undefined>;
};

type Sent = Omit<Notice, 'id' | 'to' | 'at'>;

export type Notices = ReturnType<typeof createNotices>;

export function createNotices({ clock, live }: Ground) {
  const all: Notice[] = [];

  const announce = (to: Person, category: string, content: string, id?: number) =>
    live.tell([to.id], 'system.notification.created', {
      category,
      content,
      created_at: clock.now(),
      notification_id: id,
      legacy_type: category === 'order' ? 'order' : 'alltype',
      legacy_payload: {},
    });

  /** Without telling anybody: for what lay there before. */
  function add(to: Person, notice: Sent & { at?: number }): Notice {
    const added = { at: clock.now(), ...notice, to, id: all.length + 1 };
    all.unshift(added);
    return added;
  }

  return {
    add,
    send: (to: Person, notice: Sent) => {
      const { id, kind, title, content } = add(to, notice);
      announce(to, kind, title ?? content, id);
    },
    tellOfFollower: (to: Person, follower: Person) => announce(to, 'guanzhu', `${follower.nickname} 关注了你`),
    tellOfOrder: (seller: Person) => {
      const title = '你有一个新的订单';
      // Whoever is away finds it on coming back.
      add(seller, { kind: 'xitong', title, content: '请到「陪陪中心」的服务订单里确认接单。' });
      announce(seller, 'order', title);
    },
    /** The newest first. */
    of: (person: Person, kind: NoticeKind) =>
      all.filter((notice) => notice.to === person && notice.kind === kind).toSorted((one, other) => other.at - one.at),
    /** Clients open one without saying who they are. */
    news: (id: number) => all.find((notice) => notice.id === id && notice.kind === 'xitong') ?? null,
  };
}
