/*
 * Checks how event frames and older frames become one message shape, and how that shape then turns
 * into timeline items, previews, list keys, voice lengths and a yes or no for the open chat. Small
 * builders wrap bare data in an event and normalise it for user "7", so the table rows hold only
 * the fields that matter. Rows matched as partial objects leave unlisted fields unchecked.
 */
import {
  formatMessageText,
  getMessageKey,
  getVoiceSeconds,
  isSocketMessageForActiveConversation,
  normalizeIncomingMessage,
  readSocketMessage,
  stringifyGiftForQianduan,
} from './messages';
import { normalizeSocketMessagePayload, normalizeV2Event, normalizeV2GroupEvent } from './server-messages';

/**
 * The server time of 99 is what rows without their own `created_at` expect as `time`; the voice
 * clip brings 5 and keeps it.
 */
const event = (type: string, data: object) => ({ v: 2 as const, type, data, server_time: 99 });
const chat = (data: object) => normalizeV2Event(event('chat.message.created', data), '7');
const group = (data: object) => normalizeV2GroupEvent(event('group.message.created', data), '7');
const notice = (data: object) => normalizeV2Event(event('system.notification.created', data), '7');

// The `message` values are computed while the table is built, so a normaliser that throws stops
// the whole file from loading instead of failing one case.
it.each([
  {
    what: 'a voice clip from somebody else',
    message: chat({
      message_id: 1,
      message_type: 'voice',
      duration: '7',
      from_uid: 8,
      to_uid: 7,
      created_at: 5,
      sender: { nickname: '小满' },
    }),
    becomes: {
      id: '1',
      type: 'music',
      sec: 7,
      fromid: '8',
      toid: '7',
      time: 5,
      fromname: '小满',
      fromhead: '',
      localEcho: false,
    },
  },
  {
    what: 'an own private message of an unknown kind',
    message: chat({ message_type: 'map', from_uid: '7' }),
    becomes: { type: 'text', localEcho: true, time: 99, content: '' },
  },
  {
    what: 'a gift',
    message: chat({ message_type: 'gift', content: { id: 3 } }),
    becomes: { type: 'liwuuser', content: { id: 3 } },
  },
  {
    what: 'an own group message of an unknown kind',
    message: group({ message_type: 'map', room_id: 4, sender: { uid: 7 } }),
    becomes: { type: 'map', fromid: '7', group_id: '4', localEcho: true },
  },
  {
    what: 'an order',
    message: notice({
      legacy_type: 'order',
      legacy_payload: { type: 'x', fromid: '9', content: 'x' },
      content: '新订单',
    }),
    becomes: { type: 'order', lei: 'order', fromid: '9', content: '新订单', time: 99 },
  },
  {
    what: 'a like',
    message: notice({ category: 'zan' }),
    becomes: { type: 'alltype', lei: 'zan', content: '' },
  },
])('reads $what from the service', ({ message, becomes }) => {
  expect(message).toMatchObject(becomes);
});

// The missing sender and the empty user id must not count as a match, or every such message would
// look sent from here.
it('marks nothing as own before anybody is connected', () => {
  expect(normalizeV2Event(event('chat.message.created', {}), '')).toMatchObject({ localEcho: false });
});

// Nested `data` supplies both type and content, and `message_id` 4 beats `id` 5. Empty content
// gives way to `data`, while filled content beats it. A `localEcho` claimed by the frame is
// ignored.
it.each([
  [
    { type: 'a', data: { type: 'image', data: 'a.png' } },
    { type: 'image', content: 'a.png' },
  ],
  [
    { type: 'text', data: '在吗', content: '', fromid: 8, message_id: 4, id: 5, create_time: 6 },
    { type: 'text', content: '在吗', fromid: '8', id: '4', time: 6 },
  ],
  [
    { type: 'friend', data: 'x', content: '您好', sec: {}, localEcho: true },
    { type: 'friend', content: '您好', sec: 0, localEcho: false },
  ],
  [{ data: [] }, { type: '', content: '' }],
])('reads the older frame %j', (frame, becomes) => {
  expect(normalizeSocketMessagePayload(frame)).toMatchObject(becomes);
});

it('writes a gift that its readers can parse, whatever quotes it holds', () => {
  const gift = { id: 1, title: `10个"O'Hara"\\`, svga: '' };
  const text = stringifyGiftForQianduan(gift);
  expect(text).not.toContain('"');
  // Does what a reader does: the apostrophe of O'Hara survives the swap because it travels as an
  // escape.
  expect(JSON.parse(text.replaceAll("'", '"'))).toEqual(gift);
});

// Without an id the time takes its place, hence "socket-5".
it('gives two messages of one second different ids, and neither that of its history row', () => {
  const ids = [1, 2, undefined].map((id) => normalizeIncomingMessage(readSocketMessage({ id, time: 5 })).id);
  expect(ids).toEqual(['socket-1', 'socket-2', 'socket-5']);
});

// The type "constructor" guards the label lookup: a plain object would answer with an inherited
// member.
it.each([
  { message: { type: 'friend', content: 'a' }, item: { type: 'text', content: 'a' }, preview: 'a' },
  { message: { type: 'image', content: '' }, item: { type: 'image', content: '[图片]' }, preview: '[图片]' },
  { message: { type: 'constructor' }, item: { type: 'constructor', content: '' }, preview: '' },
])('shows $message', ({ message, item, preview }) => {
  expect(normalizeIncomingMessage(readSocketMessage(message))).toMatchObject(item);
  expect(formatMessageText(message)).toBe(preview);
});

// An id of 0 still stops the fallback to `time`, and being falsy it leads to the index key.
it.each([
  [{ id: 123, type: 'image' }, '123-peer-image'],
  [{ time: 5, is_self: '1' }, '5-self-text'],
  [{ id: 0, time: 5 }, 'message-2'],
  [{}, 'message-2'],
])('keys %p as %s', (message, key) => {
  expect(getMessageKey(message, 2)).toBe(key);
});

// 0.3 is above zero, so it is rounded to 0 and doesn't get the default of 1.
it.each([
  [undefined, 1],
  [-3, 1],
  ['x', 1],
  [0.3, 0],
  ['2.5', 3],
])('shows a clip of %p seconds as %i', (sec, shown) => {
  expect(getVoiceSeconds({ sec })).toBe(shown);
});

// Two empty ids are equal as text, so only the check for a missing peer keeps them apart. A
// "friend" message belongs to the service chat whoever sent it.
it.each([
  { message: { fromid: '42' }, peerId: 42, isServiceChat: false, belongs: true },
  { message: { fromid: '' }, peerId: '', isServiceChat: false, belongs: false },
  { message: { type: 'friend', fromid: '1' }, peerId: 42, isServiceChat: true, belongs: true },
  { message: { type: 'friend', fromid: '1' }, peerId: 42, isServiceChat: false, belongs: false },
])('tells whether $message belongs to the chat with $peerId', ({ belongs, message, ...asked }) => {
  expect(isSocketMessageForActiveConversation({ message: readSocketMessage(message), ...asked })).toBe(belongs);
});
