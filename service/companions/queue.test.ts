import assert from 'node:assert/strict';
import { test } from 'node:test';

import { openService } from '../testing.ts';

const { world, post, enter } = await openService();

test('anybody sees a queue, and a buyer their own order in it', async () => {
  const path = '/api/games/peiwan_progress';
  const star = { sell_id: world.people.named('云川').id };
  const player = await enter('13800000001');
  const marks = async (reply: ReturnType<typeof post>) => (await reply).data.list.map((order: any) => order.is_mine);

  assert.deepEqual(await marks(post(path, star)), [0, 0, 0]);
  assert.deepEqual(await marks(player.call(path, star)), [0, 1, 0]);
  assert.deepEqual(await marks(player.call(path, { sell_id: player.id })), []);
});
