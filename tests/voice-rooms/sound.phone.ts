import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';
import { FAKE_MICROPHONE } from './sound.ts';

test.use({ launchOptions: ({ launchOptions }, use) => use({ ...launchOptions, args: FAKE_MICROPHONE }) });

test('who is in a voice room hears the others, and is heard', async ({ start, service, page }) => {
  const { people } = service.world;
  const phone = start({ as: PLAYER, path: '/voice-room?id=103', page });
  // Four processors that are busy need half a minute for the page that makes the sound. Its ring comes and goes.
  await expect
    .poll(phone.shown, { timeout: 60_000, intervals: [20] })
    .toContain(`voice-speaking-${people.named('星野').id}`);
  await phone.press('空位 空麦位', '开启麦克风');
  await expect.poll(phone.shown, { intervals: [20] }).toContain(`voice-speaking-${people.byMobile(PLAYER)!.id}`);
  // By now no sound, such as a message's, sets it again: that would end the call mode that a speaker's phone is in.
  expect(phone.audioModes).toHaveLength(1);
});
