import { PLAYER } from '../accounts.ts';
import { loseRequest } from '../mishaps.ts';
import { button, scrollTo } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { chatWith, holdLine, longChat, placesOf } from './chat.ts';

test('a lost connection costs a reader neither the place nor a word', async ({ visit, service }) => {
  const { world } = service;
  const { me, peer } = longChat(world, 45);
  const page = await visit({ as: PLAYER });
  const line = await holdLine(page);
  await page.goto(chatWith(peer));
  await expect(page.getByText('第45条')).toBeInViewport();
  await scrollTo(page.getByText('无历史消息'), -900);
  const before = await placesOf(page);

  await line.cut();
  for (let number = 46; number <= 70; number++) world.chats.send(peer, me, { content: `第${number}条` });
  line.restore();
  await expect(button(page, '您有25条新消息')).toBeVisible();
  expect(await placesOf(page)).toMatchObject(before);
  await button(page, '您有25条新消息').click();
  await expect(page.getByText('第70条')).toBeInViewport();
  await scrollTo(page.getByText('第44条'), -300);
  await expect(page.getByText('第46条')).toHaveCount(1);
});

test('a chat that opened without a network fills once there is one', async ({ visit, service }) => {
  const { peer } = longChat(service.world, 60);
  const page = await visit({ as: PLAYER });
  const line = await holdLine(page);
  await page.goto('/policy-detail');
  await loseRequest(page, '**/realtime/chat/*');
  await openInPlace(page, chatWith(peer));
  await expect(page.getByText('聊天记录加载失败')).toBeVisible();
  await button(page, '重试').click();
  await expect(page.getByText('聊天记录加载失败')).toBeVisible();
  await expect(page.getByText('还没有聊天记录')).toBeHidden();

  await line.cut();
  await page.unroute('**/realtime/chat/*');
  line.restore();
  await expect(page.getByText('第60条')).toBeInViewport();
  await expect(page.getByRole('heading', { name: peer.nickname })).toBeVisible();
  await scrollTo(page.getByText('第30条'), -900);
});
