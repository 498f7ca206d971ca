import { cacheGiftCategories, resetGiftCatalogCache } from '@/core/commerce/gift-catalogue';
import { getPrivateGiftCategories } from '@/core/commerce/gifts';
import { messageSocket } from '@/core/realtime/message-socket';
import { stringifyGiftForQianduan } from '@/core/realtime/messages';

import { saveChatMessage } from './api';
import {
  createGiftHydrator,
  deliverPrivateGiftMessage,
  getGiftResultMoney,
  parseGiftMessagePayload,
} from './gift-message';

jest.mock('@/core/commerce/gifts');
jest.mock('./api');

const quoted = { title: `1个Let's "Go"` };

it.each([
  ['our own text form', { content: stringifyGiftForQianduan(quoted) }, quoted],
  ['plain JSON', { data: JSON.stringify(quoted) }, quoted],
  ['a record before any text', { gift: "{'id':1}", data: quoted }, quoted],
  ['a placeholder', { content: '[礼物]' }, null],
  ['JSON that is no record', { content: '12' }, null],
])('reads the gift of %s', (_, message, gift) => expect(parseGiftMessagePayload(message)).toEqual(gift));

it.each([
  [{ userMoney: 0, data: { usermoney: 5 } }, 0],
  [{ data: { usermoney: '12.5' } }, '12.5'],
  [{ userMoney: '' }, null],
  [{ userMoney: [] }, null],
])('finds in %j the balance %p', (result, money) => expect(getGiftResultMoney(result)).toBe(money));

describe("a gift with a path on its sender's phone", () => {
  const svga = '/storage/emulated/0/6.svga';
  const byTitle = { id: 1, title: '火箭', image: 'a.png', svga: 'HTTPS://files/1.svga' };
  const byId = { id: '6', title: '飞船', image: 'b.png', svga: 'https://files/6.svga' };
  const unreachable = { id: 7, title: '皇冠', svga: 'file:///7.svga' };

  beforeEach(resetGiftCatalogCache);

  it.each([
    [{ id: 6, title: '10个火箭', svga }, byTitle.svga],
    [{ id: 6, title: '10个', svga }, byId.svga],
    [{ id: 7, svga }, svga],
    [{ title: '1个玫瑰', svga }, svga],
    [{ id: 6, svga: '/sdcard/6.svga' }, '/sdcard/6.svga'],
  ])('%j plays %s', async (gift, played) => {
    cacheGiftCategories([byTitle, byId, unreachable]);
    expect(await createGiftHydrator()({ gift })).toMatchObject({
      svga: played,
      ...('title' in gift && { title: gift.title }),
    });
  });

  it('costs a chat one load of the catalogue, failed or not', async () => {
    jest.mocked(getPrivateGiftCategories).mockRejectedValue(new Error());
    const hydrate = createGiftHydrator();
    const gift = { id: 6, svga };
    expect([await hydrate({ gift }), await hydrate({ gift })]).toEqual([gift, gift]);
    cacheGiftCategories([byId]);
    expect(await hydrate({ gift })).toMatchObject({ svga: byId.svga, image: byId.image });
    expect(getPrivateGiftCategories).toHaveBeenCalledTimes(1);
  });
});

it('echoes a delivered gift only once it is stored', async () => {
  const heard = jest.fn();
  messageSocket.on('listMessage', heard);
  const deliver = () => deliverPrivateGiftMessage({ gift: { id: 1 }, fromid: 1, toid: 2 });
  jest.mocked(saveChatMessage).mockRejectedValueOnce(new Error('消息发送失败'));
  await expect(deliver()).rejects.toThrow('消息发送失败');
  expect(heard).not.toHaveBeenCalled();
  await deliver();
  const echo = { type: 'liwuuser', content: "{'id':1}", sec: 1, fromid: '1', toid: '2', localEcho: true };
  expect(heard).toHaveBeenCalledWith(expect.objectContaining(echo));
});
