import { allowAccountSessionAccess } from '@/core/account/guard';
import { type SessionRecord, readSession } from '@/core/account/session';
import { ApiError } from '@/core/api/api-error';
import { uploadUserAudio, uploadUserImage } from '@/core/api/upload';

import { addSquareGoods, getSquareGoodsList } from '../api';
import { readRow } from '../records';
import { type Draft, EMPTY_DRAFT } from './draft';
import { createPublishForm, openPublishForm } from './form';
import { NO_TOOLS } from './tools';

jest.mock('@/core/account/session', () => ({ readSession: jest.fn() }));
jest.mock('@/core/api/upload', () => ({ uploadUserImage: jest.fn(), uploadUserAudio: jest.fn() }));
jest.mock('../api', () => ({ addSquareGoods: jest.fn(), getSquareGoodsList: jest.fn() }));
jest.mock('@/shell/access/login-prompt', () => ({}));
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));

const send = jest.mocked(addSquareGoods);
const uploadImage = jest.mocked(uploadUserImage);

const image = (uri: string) => ({ id: uri, uri, name: '', type: '' });
const topic = (id: string, checked: boolean) => ({ id, checked, title: '', color: '' });
const LOST = new ApiError('网络请求失败');
const topItem = { id: 7, gift_name: '置顶卡', image: '' };
const withPacket = { ...NO_TOOLS, redPacketEnabled: true, hongbaobody: '10', hongbaonum: '2' };
const settle = () => jest.advanceTimersByTimeAsync(0);

function signIn(userId: number | null) {
  allowAccountSessionAccess();
  jest.mocked(readSession).mockResolvedValue(userId ? ({ userId, loginToken: `t${userId}` } as SessionRecord) : null);
}

/** On show, and past its look for what an earlier start has left open. */
async function formWith(fields: Partial<Draft>) {
  const form = createPublishForm();
  form.deeds.attend(() => null);
  await settle();
  form.edit({ text: '你好', ...fields });
  return form;
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.resetAllMocks();
  signIn(1);
  send.mockResolvedValue({ msg: '发布成功', data: null });
  uploadImage.mockImplementation(async ({ uri }) => `/up/${uri}`);
  jest.mocked(uploadUserAudio).mockResolvedValue('/up/clip');
});
afterEach(() => jest.useRealTimers());

test('two presses send one request, with no key of a tool that is off, and empty the form', async () => {
  const form = await formWith({
    text: ' 你好 ',
    images: [image('a'), image('b')],
    clip: { localUri: 'clip', seconds: 3 },
    topics: [topic('1', true), topic('2', false), topic('3', true)],
    tools: { ...withPacket, linkEnabled: true, linkbody: ' x.cn' },
    topItem,
  });
  expect(await Promise.all([form.submit(), form.submit()])).toMatchObject([{ is: 'done' }, null]);
  expect(send.mock.calls).toStrictEqual([
    [
      {
        content: ' 你好 ',
        tags_ids: '1,3',
        cate_id: 0,
        address: '你在哪里',
        lat: '',
        lng: '',
        type: 0,
        images: '/up/a,/up/b',
        voc: '/up/clip',
        vocscend: 3,
        vod: '',
        price: '',
        linkbody: 'http://x.cn',
        hongbaobody: '10',
        hongbaonum: '2',
        daojuid: 7,
        token: 't1',
      },
    ],
  ]);
  expect(form.get().draft).toEqual(EMPTY_DRAFT);
});

test('a failed check keeps the top item', async () => {
  const form = await formWith({ tools: withPacket, topItem });
  await form.submit({ balance: 9 });
  expect(form.get()).toMatchObject({ error: '你的余额不足发放红包', draft: { topItem } });
  expect(send).not.toHaveBeenCalled();
});

test('an upload that never ends locks the form for five minutes, and costs only the top item', async () => {
  uploadImage.mockReturnValue(new Promise(() => {}));
  const form = await formWith({ images: [image('a')], topItem });
  void form.submit();
  await jest.advanceTimersByTimeAsync(299_999);
  form.edit({ text: '迟到的字' });
  expect([form.isSubmitting(), form.get().draft.text]).toEqual([true, '你好']);
  await jest.advanceTimersByTimeAsync(1);
  expect(form.isSubmitting()).toBe(false);
  expect(form.get()).toMatchObject({ error: '发布失败', draft: { text: '你好', topItem: null } });
});

test.each([
  ['a lost answer', [undefined], true],
  ['a refusal', [0], false],
  ['a lost answer, and a refusal of the repeat', [undefined, 0], true],
])('whether the next press asks first after %s', async (_, businessCodes, asks) => {
  const form = await formWith({ tools: withPacket });
  for (const businessCode of businessCodes) {
    send.mockRejectedValueOnce(Object.assign(new ApiError('失败'), { businessCode }));
    await form.submit({ isRepeatWanted: true });
  }
  await form.submit();
  expect(form.get().isAskingToRepeat).toBe(asks);
  expect(send).toHaveBeenCalledTimes(businessCodes.length + Number(!asks));
});

test.each([
  ['the feed shows it', [{ id: 2 }], 'done'],
  ['only an older one says the same', [], 'unknown'],
  ['only somebody else says the same', [{ id: 2, user_id: 9 }], 'unknown'],
])('after a lost answer, where %s', async (_, added, is) => {
  const row = (fields: object) => readRow({ user_id: 1, content: '<p>你好</p>', ...fields });
  const feeds = [[row({ id: 1 })], [...added.map(row), row({ id: 1 })]];
  jest.mocked(getSquareGoodsList).mockImplementation(async () => ({ msg: '', data: { data: feeds.shift()! } }));
  send.mockRejectedValueOnce(LOST);
  const form = await formWith({});
  expect(await form.submit()).toMatchObject({ is });
  expect(form.get().draft.text).toBe(is === 'done' ? '' : '你好');
});

test('a post that has come without its answer is not taken for the same one with more to it', async () => {
  const row = (id: number) => readRow({ id, user_id: 1, content: '你好' });
  const feeds = [[row(1)], null, [row(2), row(1)], [row(2), row(1)]];
  jest.mocked(getSquareGoodsList).mockImplementation(async () => {
    const data = feeds.shift();
    if (!data) throw LOST;
    return { msg: '', data: { data } };
  });
  send.mockRejectedValueOnce(LOST);
  const form = await formWith({});
  expect(await form.submit()).toMatchObject({ is: 'unknown' });
  form.edit({ tools: withPacket });
  expect(await form.submit({ balance: 99, isRepeatWanted: true })).toMatchObject({ is: 'refused' });
  expect([send.mock.calls.length, form.get().draft.tools]).toEqual([1, withPacket]);
});

test('a change of account during an upload sends and says nothing more', async () => {
  let finish!: (address: string) => void;
  uploadImage.mockReturnValueOnce(new Promise((resolve) => (finish = resolve)));
  const form = await formWith({ images: [image('a'), image('b')] });
  const submitted = form.submit();
  await settle();
  signIn(2);
  finish('/up/a');
  expect(await submitted).toBeNull();
  expect([uploadImage.mock.calls.length, send.mock.calls.length, form.get().error]).toEqual([1, 0, '']);
});

test('a draft waits for its writer, and for nobody else', async () => {
  (await openPublishForm()).edit({ text: '草稿' });
  const found = [];
  for (const userId of [null, 1, 2]) {
    signIn(userId);
    found.push((await openPublishForm()).get().draft.text);
  }
  expect(found).toEqual(['', '草稿', '']);
});
