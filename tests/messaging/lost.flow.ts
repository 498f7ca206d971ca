import { PLAYER } from '../accounts.ts';
import { holdReply, loseReply, loseRequest } from '../mishaps.ts';
import { button, hear, scrollTo } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { chatWith, field, holdLine, longChat, placesAtRest, placesOf, rowsOf, say } from './chat.ts';

test('a lost connection costs a reader neither the place nor a word', async ({ visit, service }) => {
  const { world } = service;
  const { me, peer } = longChat(world, 45);
  const page = await visit({ as: PLAYER });
  const line = await holdLine(page);
  await page.goto(chatWith(peer));
  await expect(page.getByText('第45条')).toBeInViewport();
  await scrollTo(page.getByText('无历史消息'), -900);
  const before = await placesAtRest(page);

  await line.cut();
  for (let number = 46; number <= 170; number++) world.chats.send(peer, me, { content: `第${number}条` });
  line.restore();
  await expect(button(page, '您有125条新消息')).toBeVisible();
  expect(await placesOf(page)).toMatchObject(before);
  await button(page, '您有125条新消息').click();
  await expect(page.getByText('第170条')).toBeInViewport();
});

test('a chat that opened without a network fills once there is one', async ({ visit, service }) => {
  const { peer } = longChat(service.world, 60);
  const page = await visit({ as: PLAYER });
  const line = await holdLine(page);
  await page.goto('/policy-detail');
  await expect(button(page, '返回')).toBeVisible();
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
  await scrollTo(page.getByText('无历史消息'), -900);
});

test('what is said with its answer lost counts as sent, and stands in every chat with the peer', async ({
  visit,
  service,
}) => {
  const { peer } = longChat(service.world, 2);
  const page = await visit({ as: PLAYER, path: chatWith(peer) });
  await rowsOf(page).first().getByLabel('查看对方主页').click();
  await button(page, '私聊').click();
  const onTop = page.getByRole('textbox').and(page.locator(':visible'));
  await loseReply(page, /(chat|group)\/messages$/);
  await onTop.fill('从主页来的');
  await onTop.press('Enter');
  await expect(onTop).toHaveValue('');
  await page.goBack();
  await page.goBack();
  await expect(rowsOf(page).getByText('从主页来的')).toHaveCount(1);
  await expect(page.getByLabel('发送失败')).toHaveCount(0);

  await page.goto('/messages/group-chat?group_id=6001');
  await say(page, '几点集合');
  await expect(field(page)).toHaveValue('');
  await expect(rowsOf(page).getByText('几点集合')).toHaveCount(1);
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('a text that fails behind the back of its sender is told of, and waits in the field', async ({ visit }) => {
  const GROUP = '/messages/group-chat?group_id=6001';
  const page = await visit({ as: PLAYER, path: '/messages' });
  await openInPlace(page, GROUP);
  await expect(rowsOf(page).first()).toBeVisible();
  const fails = Promise.withResolvers<void>();
  await page.route('**/group/messages', (route) => fails.promise.then(() => route.abort()), { times: 1 });
  await say(page, '几点集合');
  await page.goBack();
  await expect(page).toHaveURL('/messages');
  fails.resolve();
  await hear(page, '消息可能已经发出，请核对后再试');
  await openInPlace(page, GROUP);
  await expect(field(page)).toHaveValue('几点集合');
});

test('a text to customer service whose answer is lost is not asked for again', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/messages/chat?toid=1&service=1' });
  await loseReply(page, '**/service/messages');
  await say(page, '充值没有到账');
  await expect(page.getByText('您好，消息已收到')).toBeVisible();
  await expect(field(page)).toHaveValue('');
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(rowsOf(page)).toHaveCount(2);
});

test('what is typed while a text to a group is on its way is the next one', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/messages/group-chat?group_id=6001' });
  await holdReply(page, '**/group/messages');
  await field(page).pressSequentially('几点集合');
  await field(page).press('Enter');
  await field(page).pressSequentially('下一句');
  await expect(rowsOf(page).getByText('几点集合')).toHaveCount(1);
  await expect(field(page)).toHaveValue('下一句');
  await expect(button(page, '发送')).toBeEnabled();
});

test('a word that grows out of its pinyin stays whole while the text before it arrives', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/messages/group-chat?group_id=6001' });
  const arrives = Promise.withResolvers<void>();
  await page.route('**/group/messages', (route) => arrives.promise.then(() => route.continue()));
  await field(page).fill('几点集合');
  await field(page).press('Enter');
  const keyboard = await page.context().newCDPSession(page);
  await keyboard.send('Input.imeSetComposition', { text: 'xia', selectionStart: 3, selectionEnd: 3 });
  arrives.resolve();
  await expect(rowsOf(page).getByText('几点集合')).toHaveCount(1);
  await keyboard.send('Input.imeSetComposition', { text: 'xiayi', selectionStart: 5, selectionEnd: 5 });
  await keyboard.send('Input.insertText', { text: '下一句' });
  await expect(field(page)).toHaveValue('下一句');
});
