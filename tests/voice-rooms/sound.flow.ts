import type { Page, WebSocketRoute } from '@playwright/test';

import { PLAYER } from '../accounts.ts';
import { field } from '../messaging/chat.ts';
import { refuse } from '../mishaps.ts';
import { button, chooseFiles, press, tab } from '../page.ts';
import { expect, openInPlace, test } from '../support.ts';
import { FAKE_MICROPHONE, tapSound } from './sound.ts';

/** 云川's, closed until he comes. */
const CLOSED_ROOM = 125;
const MUSIC_ROOM = '/voice-room?id=103';

test.use({ launchOptions: ({ launchOptions }, use) => use({ ...launchOptions, args: FAKE_MICROPHONE }) });

const ringOf = (page: Page, { id }: { id: number }) => page.getByTestId(`voice-speaking-${id}`);
const takeSeat = (page: Page) => button(page, '空位 空麦位').first().click();

const hasFetchedEngine = (page: Page) =>
  page.evaluate(() => performance.getEntriesByType('resource').some(({ name }) => /\/engine-\w+\.js$/.test(name)));

const leave = (page: Page) => press(page, '打开房间操作菜单', '离开房间');
const endRoom = (page: Page) => press(page, '打开房间操作菜单', '关闭房间并结束直播', '结束直播');

test('two people walk the whole road, from the application to the end of the room', async ({ visit, service }) => {
  test.slow();
  const { people, clock } = service.world;
  const [host, guest] = [people.byMobile(PLAYER)!, people.named('云川')];
  const moneyBefore = guest.money;

  const owner = await visit({ as: host.mobile, path: '/voice' });
  const ownerSound = await tapSound(owner);
  await press(owner, '开播');
  await owner.getByLabel('房间名称').fill('小满的练习室');
  await owner.getByLabel('房间公告').fill('来聊两句');
  await chooseFiles(button(owner, '上传封面'));
  await expect(button(owner, '更换封面')).toBeVisible();
  await press(owner, '立即创建', '开播');
  await expect(owner.getByText('房间审核中，请耐心等待')).toBeVisible();
  clock.advance(30);
  expect(await hasFetchedEngine(owner)).toBe(false);
  await press(owner, '开播', '开启麦克风');
  expect(await hasFetchedEngine(owner)).toBe(true);

  // The hottest come first, so the new room would be the last of the list.
  service.world.voiceRooms.ownedBy(host)!.heat = 100_000;
  const page = await visit({ as: guest.mobile, path: '/voice' });
  const sound = await tapSound(page);
  await press(page, '进入小满的练习室');
  await sound.expectHearing(true);
  await expect(ringOf(page, host)).toBeVisible();
  await ownerSound.expectHearing(false);

  await takeSeat(page);
  await press(page, '开启麦克风');
  await ownerSound.expectHearing(true);
  await expect(ringOf(owner, guest)).toBeVisible();
  await expect(ringOf(page, guest)).toBeVisible();

  await press(page, '打开礼物面板');
  for (const name of [host.nickname, '礼物比心']) await page.getByLabel(`选择${name}`, { exact: true }).click();
  await press(page, '赠送礼物');
  await expect(owner.getByText('云川 送给 小满不打野 比心 ×1').first()).toBeVisible();
  expect(guest.money).toBe(moneyBefore - 10);

  await endRoom(owner);
  await expect(page.getByText('房主已关闭房间')).toBeVisible();
  for (const each of [owner, page]) {
    await expect(tab(each, '娱乐')).toHaveAttribute('aria-selected', 'true');
    await expect(each.locator('a[role=tab]', { hasText: '娱乐' })).toHaveCount(1);
  }
  for (const each of [ownerSound, sound]) await each.expectCapturing(false);
});

test('whatever takes the word from a speaker ends the capture, also under a chat', async ({ visit, service }) => {
  test.slow();
  const { people, voiceRooms, live } = service.world;
  const [owner, page] = await Promise.all([
    visit({ as: people.named('云川').mobile, path: '/voice' }),
    visit({ as: PLAYER, path: '/voice' }),
  ]);
  const [ear, mouth] = [await tapSound(owner), await tapSound(page)];
  const profile = '陪玩 小满不打野';

  async function enter(who: Page) {
    await expect(tab(who, '娱乐')).toBeVisible();
    await openInPlace(who, `/voice-room?id=${CLOSED_ROOM}`);
    await expect(button(who, '打开房间操作菜单')).toBeVisible();
    await expect.poll(() => voiceRooms.find(CLOSED_ROOM).isLive).toBe(true);
  }
  const comeBack = () => enter(page).then(() => takeSeat(page));

  /** `restore` brings the speaker back to a seat whose microphone is off. */
  type Ending = { name: string; end: () => Promise<unknown>; restore?: () => Promise<unknown> };
  const byOthers: Ending[] = [
    {
      name: 'a seal',
      end: () => press(owner, profile, '封麦'),
      restore: () => press(owner, '解封').then(() => owner.goBack()),
    },
    { name: 'the loss of the seat', end: () => press(owner, profile, '下麦'), restore: () => takeSeat(page) },
    {
      name: 'a removal',
      end: () => press(owner, profile, '拉黑'),
      restore: () => (voiceRooms.find(CLOSED_ROOM).removed.clear(), comeBack()),
    },
    { name: "the room's end", end: () => endRoom(owner), restore: () => enter(owner).then(comeBack) },
  ];

  async function silencedBy({ name, end, restore }: Ending, { underChat = false } = {}) {
    await test.step(underChat ? `${name}, under a chat` : name, async () => {
      await press(page, '开启麦克风');
      if (underChat) {
        await press(page, '查看房主资料', '私聊');
        await expect(field(page)).toBeVisible();
      }
      await mouth.expectCapturing(true);
      await ear.expectHearing(true);
      await end();
      await mouth.expectCapturing(false);
      await ear.expectHearing(false);
      if (!restore) return;
      if (underChat) await press(page, '返回');
      await restore();
    });
  }

  await enter(owner);
  await comeBack();
  await silencedBy({ name: 'the button', end: () => press(page, '关闭麦克风') });
  await silencedBy({ name: 'leaving', end: () => leave(page), restore: comeBack });
  for (const ending of byOthers) await silencedBy(ending);
  for (const ending of byOthers) await silencedBy(ending, { underChat: true });
  const end = async () => live.dismiss(people.byMobile(PLAYER)!.id);
  await silencedBy({ name: 'the loss of the account', end }, { underChat: true });
});

test('a device that nobody touches keeps its microphone shut', async ({ visit }) => {
  async function enter() {
    const page = await visit({ as: PLAYER, path: '/voice' });
    const sound = await tapSound(page);
    await press(page, '进入星野的晚安电台');
    await sound.expectHearing(true);
    return { page, sound };
  }
  const laptop = await enter();
  await takeSeat(laptop.page);
  await press(laptop.page, '开启麦克风');
  await laptop.sound.expectCapturing(true);

  // Nobody who comes in is on air, wherever they were before.
  const phone = await enter();
  await expect(laptop.page.getByText('麦克风已关闭，发言请重新开启')).toBeVisible();
  await laptop.sound.expectCapturing(false);
  await press(laptop.page, '开启麦克风');
  await laptop.sound.expectCapturing(true);
  await expect(button(phone.page, '关闭麦克风')).toBeVisible();
  await phone.sound.expectCapturing(false);
});

test('when the sound fails everything else works, and the button never says off too early', async ({ visit }) => {
  const page = await visit({ as: PLAYER, path: '/voice' });
  const lines: WebSocketRoute[] = [];
  await page.routeWebSocket('**/ws/voice', (line) => void (line.connectToServer(), lines.push(line)));
  await refuse(page, '**/trtc-token', '语音服务维护中', { times: 1 });

  await page.goto(MUSIC_ROOM);
  await expect(page.getByText('语音服务维护中')).toBeVisible();
  await takeSeat(page);
  await expect(button(page, '开启麦克风')).toBeDisabled();
  await press(page, '聊一聊');
  await page.getByPlaceholder('聊一聊吧').fill('听不到声音');
  await press(page, '发送消息');
  await expect(page.getByText('听不到声音')).toBeVisible();
  await leave(page);

  const sound = await tapSound(page);
  await press(page, '进入星野的晚安电台');
  await sound.expectHearing(true);
  // The text goes as soon as the line is back, so the page itself watches for it.
  await Promise.all([page.waitForFunction(() => document.body.innerText.includes('语音连接异常')), lines[0]!.close()]);
  await expect.poll(() => lines.length).toBe(2);
  await expect(page.getByText('语音连接异常')).toBeHidden();
  await expect(page.getByTestId(/^voice-speaking-/)).toBeVisible();
  await sound.expectHearing(true);

  await takeSeat(page);
  await press(page, '开启麦克风');
  await expect(page.getByTestId(/^voice-speaking-/)).toHaveCount(2);
  await page.evaluate(() => {
    MediaStreamTrack.prototype.stop = () => {
      throw new Error('The device does not let go');
    };
  });
  await press(page, '关闭麦克风');
  await expect(page.getByText('语音连接失败')).toBeVisible();
  await expect(button(page, '关闭麦克风')).toBeVisible();
});

test('an iPhone in silent mode plays the room, and still lends it the microphone', async ({ visit }) => {
  const page = await visit({ as: PLAYER });
  await page.addInitScript(() => {
    const audioSession = { type: 'auto' };
    Object.defineProperty(navigator, 'audioSession', { value: audioSession });
    const { mediaDevices } = navigator;
    const getUserMedia = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      if (audioSession.type === 'playback') throw new DOMException('No capture while it plays', 'InvalidStateError');
      return getUserMedia(wanted);
    };
  });
  await page.goto('/voice');
  const expectSession = (type: string) =>
    expect
      .poll(() => page.evaluate(() => (navigator as never as { audioSession: { type: string } }).audioSession.type))
      .toBe(type);

  const sound = await tapSound(page);
  await press(page, '进入星野的晚安电台');
  await expectSession('playback');
  await takeSeat(page);
  await press(page, '开启麦克风');
  await sound.expectCapturing(true);
  await press(page, '关闭麦克风');
  await expectSession('playback');
  await leave(page);
  await expectSession('auto');
});
