import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import type { TimelineMessage } from '@/core/realtime/messages';
import { serviceClock } from '@/core/realtime/service-clock';

import { createConversation } from './conversation';

const row = (id: number, more?: TimelineMessage): TimelineMessage => ({
  id,
  type: 'text',
  content: `${id}`,
  time: 1_700_000_000 + id,
  ...more,
});
const own = (content: string) => ({ message_id: '', is_self: true, type: 'text', content });

jest.useFakeTimers();
allowAccountSessionAccess();

function open() {
  const onNews = jest.fn();
  const asked: ({ page: number } & PromiseWithResolvers<{ list: unknown[]; total: number }>)[] = [];
  const conversation = createConversation({
    askPage: (page) => {
      asked.push({ page, ...Promise.withResolvers() });
      return asked.at(-1)!.promise;
    },
    readRow: (fields) => fields,
    enter: () => void conversation.load('failed'),
    hearOwn: () => () => {},
    onNews,
  });
  async function answer<T>(load: Promise<T>, list: unknown[], total = 100) {
    asked.at(-1)!.resolve({ list, total });
    const result = await load;
    jest.advanceTimersByTime(500);
    return result;
  }
  const shown = () => conversation.get().messages.map(({ content }) => content);
  return { conversation, asked, answer, shown, onNews };
}

it('keeps what was sent and received while page 1 loaded, but for what the page holds', async () => {
  const { conversation, answer, shown } = open();
  const load = conversation.load('failed');
  conversation.receive(row(2));
  conversation.addEcho(own('好'));
  conversation.addEcho(own('好'));
  conversation.receive(row(4));
  await answer(load, [row(1), row(2), row(3, { is_self: true, content: '好' })]);
  expect(shown()).toEqual(['1', '2', '好', '好', '4']);
});

it('takes no earlier message for an echo', async () => {
  const { conversation, answer, shown } = open();
  const earlier = row(1, { is_self: true, content: '好' });
  const load = conversation.load('failed');
  conversation.addEcho({ ...own('好'), create_time: new Date().toISOString() });
  await answer(load, [earlier]);
  await answer(conversation.load('failed'), [earlier]);
  expect(shown()).toEqual(['好', '好']);
});

it('puts only older rows in front when the pages have shifted, and still comes to an end', async () => {
  const { conversation, asked, answer, shown } = open();
  await answer(conversation.load('failed'), [row(2), row(3)], 3);
  for (const content of ['4', '5', '6', '7', '8']) conversation.addEcho(own(content)).markStored(content);

  const older = conversation.loadOlder('failed');
  for (const list of [
    [row(5), row(6)],
    [row(3), row(4)],
  ]) {
    asked.at(-1)!.resolve({ list, total: 8 });
    await jest.advanceTimersByTimeAsync(0);
  }
  await answer(older, [row(1), row(2)], 8);
  expect(shown().join('')).toBe('12345678');
  expect(conversation.get().hasMore).toBe(false);
});

it('drops a repeat by its id, and never a row without one', async () => {
  const { conversation, answer, shown } = open();
  const nameless = row(1, { id: undefined });
  await answer(conversation.load('failed'), [nameless, null, row(2)]);
  await answer(conversation.loadOlder('failed'), [nameless]);
  for (const message of [row(2), row(3, { message_id: '' }), row(3, { message_id: '' })]) conversation.receive(message);
  expect(shown().join('')).toBe('11233');
});

it('asks for one older page at a time, and for the same again half a second after a failure', async () => {
  const { conversation, asked, answer, shown } = open();
  const first = conversation.load('failed');
  void conversation.loadOlder('failed');
  await answer(first, [row(9)]);
  const older = conversation.loadOlder('older failed');
  void conversation.loadOlder('failed');
  asked.at(-1)!.reject(new Error('a slip'));
  await older;
  expect([conversation.get().error, shown()]).toEqual(['older failed', ['9']]);

  jest.advanceTimersByTime(499);
  void conversation.loadOlder('failed');
  expect(asked).toHaveLength(2);
  jest.advanceTimersByTime(1);
  await answer(conversation.loadOlder('failed'), [row(8)]);
  expect(asked.map(({ page }) => page)).toEqual([1, 2, 2]);
  expect(conversation.get().error).toBe('');
});

it('counts messages for a reader further up until the end is reached', () => {
  const { conversation } = open();
  conversation.countBelow();
  conversation.setAtEnd(false);
  conversation.countBelow();
  conversation.countBelow();
  expect(conversation.get().newBelow).toBe(2);
  conversation.setAtEnd(true);
  expect(conversation.get().newBelow).toBe(0);
});

it('appends what was said while the connection was down, and leaves a reader in place', async () => {
  const { conversation, answer, shown, onNews } = open();
  const scrolled = jest.fn();
  await answer(conversation.load('failed'), [row(2), row(3)]);
  await answer(conversation.loadOlder('failed'), [row(1)]);
  conversation.setAtEnd(false);
  conversation.onToEnd(scrolled);
  const before = conversation.get().messages;
  await answer(conversation.catchUp(), [row(2), row(3)]);
  expect([onNews.mock.calls, conversation.get().messages]).toEqual([[], before]);

  const catchingUp = conversation.catchUp();
  conversation.receive(row(6));
  await answer(catchingUp, [row(3), row(4), row(5, { is_self: true })]);
  expect([onNews.mock.calls.length, shown().join('')]).toEqual([1, '123456']);
  expect([conversation.get().newBelow, scrolled.mock.calls]).toEqual([1, []]);
});

it('tries again to catch up, as what was missed would stay missing, until the chat closes', async () => {
  const { conversation, asked, answer, shown } = open();
  await answer(conversation.load('failed'), [row(1)]);
  const catchingUp = conversation.catchUp();
  asked.at(-1)!.reject(new Error('a poor line'));
  await jest.advanceTimersByTimeAsync(0);
  conversation.receive(row(3));
  await jest.advanceTimersByTimeAsync(5000);
  await answer(catchingUp, [row(1), row(2), row(3)]);
  expect(shown().join('')).toBe('123');

  void conversation.catchUp();
  asked.at(-1)!.reject(new Error('a poor line'));
  await jest.advanceTimersByTimeAsync(0);
  conversation.close();
  await jest.advanceTimersByTimeAsync(5000);
  expect(asked).toHaveLength(4);
});

it('asks for page 1 once more where the connection stood only after it was asked for', async () => {
  const { conversation, answer, shown } = open();
  const load = conversation.load('failed');
  const catchingUp = conversation.catchUp();
  await answer(load, [row(1)]);
  await answer(catchingUp, [row(1), row(2)]);
  expect(shown()).toEqual(['1', '2']);
});

describe('an own message', () => {
  const LOST = new ApiError('网络请求失败');
  const REFUSED = Object.assign(new ApiError('禁言中'), { businessCode: 0 });
  const arrived = row(2, { is_self: true, content: '好', time: Date.now() });

  async function deliver(send: () => Promise<unknown>, page: unknown[] | Error = [], later?: unknown[]) {
    const { conversation, asked, answer, shown } = open();
    await answer(conversation.load('failed'), [row(1)]);
    const handBack = jest.fn();
    const echo = conversation.addEcho({ ...own('好'), create_time: new Date().toISOString() });
    const sent = conversation.deliver(echo, { send, handBack, failed: '发送失败' });
    await jest.advanceTimersByTimeAsync(0);
    if (page instanceof Error) asked.at(-1)!.reject(page);
    else asked.at(-1)!.resolve({ list: page, total: 100 });
    if (send === never) conversation.receive(arrived);
    await jest.advanceTimersByTimeAsync(500);
    await sent;
    if (later) await answer(jest.advanceTimersByTimeAsync(0), later);
    return [shown().length, conversation.get().error, handBack.mock.calls.length, asked.length];
  }
  const never = () => new Promise(() => {});
  const failWith = (error: Error) => () => Promise.reject(error);

  it.each([
    ['that comes back before its answer', never, [], [2, '', 0, 1]],
    ['that page 1 holds after a lost answer', failWith(LOST), [row(1), arrived], [2, '', 0, 2]],
    ['that page 1 lacks after one', failWith(LOST), [row(1)], [2, '网络请求失败', 1, 2]],
    ['of which nothing tells yet', failWith(LOST), LOST, [2, '网络请求失败，消息可能已经发出，请核对后再试', 1, 3]],
    ['that the service refuses', failWith(REFUSED), [row(1)], [2, '禁言中', 1, 2]],
  ])('%s', async (_, send, page, outcome) => expect(await deliver(send, page)).toEqual(outcome));

  it('is in doubt until a page comes without it', async () =>
    expect(await deliver(failWith(LOST), LOST, [row(1)])).toEqual([2, '消息发送失败', 1, 3]));

  it('is known again on a phone whose clock is fast', async () => {
    const minutes = 60_000;
    jest.spyOn(serviceClock, 'now').mockImplementation(() => Date.now() - 3 * minutes);
    const here = { ...arrived, time: Date.now() - 3 * minutes };
    expect(await deliver(failWith(LOST), [row(1), here])).toEqual([2, '', 0, 2]);
  });
});

it('begins anew where more was said than a page holds, but for a reader further up', async () => {
  const { conversation, asked, answer, shown } = open();
  await answer(conversation.load('failed'), [row(1), row(2)]);
  conversation.addEcho(own('好')).markStored('5');
  conversation.addEcho(own('failed')).change({ status: 'failed' });
  await answer(conversation.catchUp(), [row(4), row(5, { is_self: true, content: '好' })]);
  expect(shown()).toEqual(['4', '好', 'failed']);

  conversation.setAtEnd(false);
  const catchingUp = conversation.catchUp();
  asked.at(-1)!.resolve({ list: [row(8), row(9)], total: 100 });
  await jest.advanceTimersByTimeAsync(0);
  await answer(catchingUp, [row(5), row(6), row(7)]);
  expect(shown()).toEqual(['4', '好', '6', '7', '8', '9', 'failed']);
  expect(conversation.get().newBelow).toBe(4);
});

it('lets an own message from the service take the place of its echo, one for one', async () => {
  const { conversation, answer, shown } = open();
  const sent = (id: number, more?: TimelineMessage) => row(id, { is_self: true, content: '好', ...more });
  const otherWords = { content: 'in other words' };
  const echoes = [0, 1, 2].map(() => conversation.addEcho(own('好')));
  echoes[0]!.change({ status: 'failed' });
  conversation.receive(sent(7));
  conversation.receive(sent(8, otherWords));
  echoes[2]!.markStored('8');
  const isStored = () => echoes.map((echo) => echo.isStored());
  expect([isStored(), shown()]).toEqual([
    [false, true, false],
    ['好', '好', 'in other words'],
  ]);
  await answer(conversation.load('failed'), [row(6), sent(7), sent(8, otherWords), sent(9)]);
  expect([isStored()[0], shown()]).toEqual([true, ['6', '好', 'in other words', '好']]);
  expect(conversation.get().messages.every(({ status }) => !status)).toBe(true);
});

it('asks anew for a first page that never came, and no further than an empty one', async () => {
  const { conversation, asked, answer, shown } = open();
  const first = conversation.load('failed');
  asked.at(-1)!.reject(new Error('offline'));
  await first;
  conversation.receive(row(3));
  expect(conversation.get()).toMatchObject({ hasFailed: true, error: 'failed' });
  for (const again of [conversation.catchUp, () => conversation.loadOlder('failed')]) {
    void again();
    asked.at(-1)!.reject(new Error('offline'));
    await jest.advanceTimersByTimeAsync(500);
  }
  await answer(conversation.catchUp(), [row(1), row(2), row(3)]);
  await jest.advanceTimersByTimeAsync(0);
  expect([shown().join(''), asked.map(({ page }) => page)]).toEqual(['123', [1, 1, 1, 1]]);

  await answer(conversation.loadOlder('failed'), []);
  expect(conversation.get().hasMore).toBe(false);
});
