import type { TimelineMessage } from '@/core/realtime/messages';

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

function open() {
  const asked: ({ page: number } & PromiseWithResolvers<{ list: unknown[]; total: number }>)[] = [];
  const conversation = createConversation({
    askPage: (page) => {
      asked.push({ page, ...Promise.withResolvers() });
      return asked.at(-1)!.promise;
    },
    readRow: (fields) => fields,
  });
  async function answer(load: Promise<unknown>, list: unknown[], total = 100) {
    asked.at(-1)!.resolve({ list, total });
    await load;
    jest.advanceTimersByTime(500);
  }
  const shown = () => conversation.get().messages.map(({ content }) => content);
  return { conversation, asked, answer, shown };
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

it('lets a new page 1 replace what was stored before, and takes no earlier message for an echo', async () => {
  const { conversation, answer, shown } = open();
  const earlier = row(1, { is_self: true, content: '好' });
  await answer(conversation.load('failed'), [earlier]);
  conversation.addEcho(own('stored')).markStored();
  conversation.addEcho(own('好'));
  await answer(conversation.load('failed'), [earlier, row(2, { is_self: true, content: 'as the service has it' })]);
  expect(shown()).toEqual(['好', 'as the service has it', '好']);
});

it('puts only older rows in front when the pages have shifted, and still comes to an end', async () => {
  const { conversation, answer, shown } = open();
  await answer(conversation.load('failed'), [row(2), row(3)], 3);
  for (const content of ['4', '5', '6', '7', '8']) conversation.addEcho(own(content)).markStored();

  await answer(conversation.loadOlder('failed'), [row(5), row(6)], 8);
  await answer(conversation.loadOlder('failed'), [row(3), row(4)], 8);
  await answer(conversation.loadOlder('failed'), [row(1), row(2)], 8);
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
  conversation.follow();
  conversation.setAtEnd(false);
  conversation.follow();
  conversation.follow();
  expect(conversation.get().newBelow).toBe(2);
  conversation.setAtEnd(true);
  expect(conversation.get().newBelow).toBe(0);
});

it('catches up only where others have said something, and never over a newer page', async () => {
  const { conversation, asked, answer, shown } = open();
  await answer(conversation.load('failed'), [row(2)]);
  await answer(conversation.loadOlder('failed'), [row(1)]);
  await answer(conversation.catchUp(), [row(2)]);
  expect(shown()).toEqual(['1', '2']);

  conversation.addEcho(own('好')).markStored('4');
  const catchingUp = conversation.catchUp();
  conversation.receive(row(5));
  await answer(catchingUp, [row(3), row(4, { is_self: true, content: '好' })]);
  expect(shown()).toEqual(['3', '好', '5']);

  const [late, lateRequest] = [conversation.catchUp(), asked.at(-1)!];
  await answer(conversation.load('failed'), [row(7)]);
  lateRequest.resolve({ list: [row(6)], total: 100 });
  expect([await late, shown()]).toEqual([false, ['7']]);
});
