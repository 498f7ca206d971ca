/*
 * Feeds lists of gift frames to a fresh queue on a faked clock and compares what plays with lines
 * of key, recipients and quantity. `play` hands in a whole row of arrivals before it finishes the
 * first animation, so the first item stays on show while the others join it or wait behind it.
 * Only then does it finish them one by one and note each as it comes up.
 */
import { createGiftQueue } from './gift-queue';

/**
 * In milliseconds, while the row on expiry divides it by 1000, as `animation_expires_at` is
 * compared in seconds.
 */
const START = 1_700_000_000_000;
const rose = { id: 1, title: '玫瑰', image: '/rose.png' };
/**
 * Its `svga` makes it no banner, so two rockets never add up within the 2 s.
 */
const rocket = { id: 6, title: '火箭', image: '/rocket.png', svga: '/rocket.svga' };

const frame = (id: number | undefined, rest: object = {}) => ({
  gift_log_id: id,
  sender: { nickname: '甲' },
  receiver: { nickname: 'A' },
  gift: rose,
  ...rest,
});
const to = (nickname: string) => ({ receiver: { nickname }, gift_batch_id: 'b' });
const effect = (id: number) => frame(id, { gift: rocket });

/** Numbers among the frames are milliseconds that pass. */
function play(arrivals: (object | number)[]) {
  jest.useFakeTimers({ now: START });
  const queue = createGiftQueue();
  for (const arrival of arrivals) {
    if (typeof arrival === 'number') jest.advanceTimersByTime(arrival);
    else queue.enqueueGiftAnimation(arrival);
  }
  const played = [];
  // Finishing brings up the next item, and null ends the loop. Of nine effects the first is on
  // show at once, so the limit of six drops 2 and 3 and leaves 4 to 9.
  for (let item = queue.shown.get(); item; item = queue.shown.get()) {
    played.push(`${item.animationKey} ${item.recipientName} ×${item.quantity}`);
    queue.finishGiftAnimation();
  }
  return played;
}

it.each<[string, (object | number)[], string[]]>([
  ['a repeated frame plays once', [effect(1), { data: effect(1) }], ['1 A ×1']],
  [
    'a frame without a log id gets a key made up',
    [frame(undefined, { sender_uid: 7, created_at: 9 })],
    ['7::9:1 A ×1'],
  ],
  [
    'without a key or a picture nothing plays',
    [frame(undefined, { gift: { image: '/x' } }), frame(2, { gift: {} })],
    [],
  ],
  [
    'an expired frame does not use up its key',
    [frame(1, { animation_expires_at: START / 1000 - 1, quantity: 5 }), frame(1, { animation_expires_at: 0 })],
    ['1 A ×1'],
  ],
  ['a batch on show gathers its names', [frame(1, to('A')), frame(2, to('B')), frame(3, to('A'))], ['1 A、B ×1']],
  ['so does one that waits', [effect(1), frame(2, to('A')), frame(3, to('B'))], ['1 A ×1', '2 A、B ×1']],
  ['banners within 2 s add up under the first key', [frame(1), 2000, frame(2, { quantity: 10 })], ['1 A ×11']],
  ['the 2 s count from the first of them', [frame(1), 1500, frame(2), 1000, frame(3)], ['1 A ×2', '3 A ×1']],
  ['waiting banners add up too', [effect(1), frame(2), frame(3)], ['1 A ×1', '2 A ×2']],
  [
    'only the six newest wait',
    [1, 2, 3, 4, 5, 6, 7, 8, 9].map(effect),
    [1, 4, 5, 6, 7, 8, 9].map((id) => `${id} A ×1`),
  ],
])('%s', (_, arrivals, played) => expect(play(arrivals)).toEqual(played));
