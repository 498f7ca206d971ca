import { type Asked, Refusal, fileAddress, text, whole } from '../frame/calls.ts';
import type { Ground } from '../ground.ts';
import { helpDesk } from '../people/people.ts';
import type { Party, Person } from '../people/person.ts';

type Kind = 'text' | 'voice' | 'face' | 'image' | 'gift';

export type Message = { id: number; from: Party; kind: Kind; content: string; duration: number; at: number };

/** What private chats and groups have in common. */
export type Conversation = {
  /** Oldest first. */
  messages: Message[];
  /** The last message that each person has seen. */
  read: Map<number, number>;
};

/** Clients send and list messages under the names of an older protocol; frames have the service's own. */
const kinds = new Map<string, Kind>([
  ['text', 'text'],
  ['music', 'voice'],
  ['mp3', 'voice'],
  ['voice', 'voice'],
  ['face', 'face'],
  ['image', 'image'],
  ['liwuuser', 'gift'],
  ['gift', 'gift'],
]);
const olderName = { text: 'text', voice: 'music', face: 'face', image: 'image', gift: 'liwuuser' };

/** Of chats, and of a group's members: clients read no further page of these. */
export const ONLY_PAGE = 200;

const LONGEST_TEXT = 5000;
const GIFT_PLAYS_FOR = 10;

let lastId = 0;

export function write(
  conversation: Conversation,
  message: Pick<Message, 'from' | 'content' | 'at'> & Partial<Message>,
): Message {
  lastId += 1;
  const written = { kind: 'text' as const, duration: 0, ...message, id: lastId };
  conversation.messages.push(written);
  conversation.read.set(written.from.id, lastId);
  return written;
}

/** Of a gift's record, which clients write as JSON with single quotes. */
function pictureOf(gift: string): unknown {
  for (const json of [gift, gift.replaceAll("'", '"')]) {
    try {
      return Object(JSON.parse(json)).image;
    } catch {
      // No client can read it either.
    }
  }
  return '';
}

/** A message as a client sends it. */
export function readMessage({ message_type, content, media_url, duration }: Asked) {
  const kind = kinds.get(text(message_type));
  if (!kind) throw new Refusal('不支持的消息类型');
  const said = text(content) || text(media_url);
  if (!said) throw new Refusal('消息内容不能为空');
  if (said.length > LONGEST_TEXT) throw new Refusal('消息内容过长');
  if (kind !== 'text') fileAddress(kind === 'gift' ? pictureOf(said) : said);
  return { kind, content: said, duration: Math.max(whole(duration), 0) };
}

export const unreadOf = ({ messages, read }: Conversation, me: Party) =>
  messages.filter(({ id, from }) => from !== me && id > (read.get(me.id) ?? 0)).length;

export function markRead({ messages, read }: Conversation, me: Party) {
  read.set(me.id, messages.at(-1)?.id ?? 0);
}

const sender = ({ id, nickname, avatar }: Party) => ({ uid: id, nickname, avatar });

export const messageRow = ({ id, from, kind, content, duration, at }: Message, me: Party) => ({
  id,
  message_id: id,
  type: olderName[kind],
  message_type: kind,
  content,
  sec: duration,
  fromid: from.id,
  fromname: from.nickname,
  fromhead: from.avatar,
  sender: sender(from),
  is_self: from.id === me.id,
  create_time: at,
  time: at,
});

export const messageFrame = ({ id, from, kind, content, duration, at }: Message) => ({
  message_id: id,
  message_type: kind,
  content,
  duration,
  from_uid: from.id,
  sender: sender(from),
  created_at: at,
  ...(kind === 'gift' && { animation_expires_at: at + GIFT_PLAYS_FOR }),
});

/** A chat of two; each may have thrown away what was said so far. */
export type Chat = Conversation & { people: [Party, Party]; cleared: Map<number, number> };

export const peerIn = ({ people: [one, other] }: Chat, me: Party) => (one.id === me.id ? other : one);

export const messagesFor = ({ messages, cleared }: Chat, me: Party) =>
  messages.filter(({ id }) => id > (cleared.get(me.id) ?? 0));

export type Chats = ReturnType<typeof createChats>;

export function createChats({ clock, live }: Ground) {
  const all = new Map<string, Chat>();

  function between(one: Party, other: Party): Chat {
    const key = [one.id, other.id].sort().join(':');
    const chat = all.get(key) ?? { people: [one, other], messages: [], read: new Map(), cleared: new Map() };
    all.set(key, chat);
    return chat;
  }

  return {
    between,

    /** With people, the latest first. */
    of: (me: Person) =>
      [...all.values()]
        .filter((chat) => chat.people.includes(me) && peerIn(chat, me) !== helpDesk)
        .filter((chat) => messagesFor(chat, me).length > 0)
        .sort((one, other) => other.messages.at(-1)!.id - one.messages.at(-1)!.id),

    /** Whoever of the two is connected hears of it, the sender's other devices too. */
    send: (from: Person, to: Person, message: Pick<Message, 'content'> & Partial<Message>) => {
      const written = write(between(from, to), { at: clock.now(), ...message, from });
      live.tell([from.id, to.id], 'chat.message.created', {
        ...messageFrame(written),
        to_uid: to.id,
        receiver: sender(to),
      });
      return written;
    },
  };
}
