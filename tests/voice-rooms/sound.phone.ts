import { PLAYER } from '../accounts.ts';
import { expect, test } from '../phone/phone.ts';

test('a listener hears who speaks in a voice room', async ({ start, service, browser }) => {
  const phone = start({ as: PLAYER, path: '/voice-room?id=103', browser });
  await expect.poll(phone.shown).toContain('打开房间操作菜单');
  test.fail(true, 'The page of the voice engine asks for its properties before a phone hands them over.');
  await expect.poll(phone.shown).toContain(`voice-speaking-${service.world.people.named('星野').id}`);
});
