import { cacheGiftCategories, resetGiftCatalogCache } from '@/core/commerce/gift-catalogue';
import { getPrivateGiftCategories } from '@/core/commerce/gifts';
import { stringifyGiftForQianduan } from '@/core/realtime/messages';

import { createGiftHydrator, getGiftResultMoney, parseGiftMessagePayload } from './gift-message';

jest.mock('@/core/commerce/gifts');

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

describe('what a gift message plays', () => {
  const byTitle = { id: 1, title: '火箭', image: 'a.png', svga: 'https://files/1.svga' };
  const byId = { id: '6', title: '飞船', image: 'b.png', svga: 'https://files/6.svga' };
  const svga = 'https://stranger/huge.svga';

  beforeEach(() => {
    jest.resetAllMocks();
    resetGiftCatalogCache();
  });

  it.each([
    [{ id: 6, title: '10个', svga }, byId.svga],
    [{ id: 6, title: '10个火箭', svga: '/storage/emulated/0/6.svga' }, byTitle.svga],
    [{ id: 7, image: 'c.png', svga }, ''],
  ])("is the catalogue's, never the sender's: %j plays %p", async (gift, played) => {
    jest.mocked(getPrivateGiftCategories).mockResolvedValue([]);
    cacheGiftCategories([byTitle, byId]);
    expect(await createGiftHydrator()({ gift })).toMatchObject({ ...gift, svga: played });
  });

  it('costs a chat one load of the catalogue, failed or not', async () => {
    jest.mocked(getPrivateGiftCategories).mockRejectedValue(new Error());
    const hydrate = createGiftHydrator();
    const gift = { id: 6, svga };
    for (let time = 0; time < 2; time++) expect(await hydrate({ gift })).toMatchObject({ svga: '' });
    cacheGiftCategories([byId]);
    expect(await hydrate({ gift })).toMatchObject({ svga: byId.svga, image: byId.image });
    expect(getPrivateGiftCategories).toHaveBeenCalledTimes(1);
  });
});
