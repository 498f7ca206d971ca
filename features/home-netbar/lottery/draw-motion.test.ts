/*
 * Plays whole draws on a fake clock and compares the last frames and the answer with their exact
 * times. `play` gathers everything in one list of strings, where "770 drawing b" is a frame and
 * "1850 true" is what `finish` resolved to. The first table varies the prizes, the result and the
 * time of the reply; the second interrupts a won draw.
 */
import { readNetbarDrawResult, readNetbarPool } from '../records';
import { startNetbarDrawMotion } from './draw-motion';

// Starting at 0 makes `Date.now()` the milliseconds since the motion began.
beforeEach(() => jest.useFakeTimers({ now: 0 }));
afterEach(() => jest.useRealTimers());

const prize = (id: string, available = true, chance = 100) => ({ id, available, effective_probability_bp: chance });
/**
 * Only a and b can light up: one of the others is not available, and the last has no chance.
 */
const mixed = [prize('a'), prize('gone', false), prize('b'), prize('never', true, 0)];
const won = (id: string, duplicate = false) => readNetbarDrawResult({ outcome: 'won', prize: { id }, duplicate });

function play(prizes: object[]) {
  // Read anew through the callbacks, so a test can change it in the middle of a motion.
  const stage = { isCurrent: true, isReduced: false };
  const seen: string[] = [];
  const begin = () =>
    startNetbarDrawMotion({
      prizes: readNetbarPool({ prizes }).prizes,
      onFrame: ({ phase, activeId, lit }) => seen.push(`${Date.now()} ${phase} ${activeId}${lit ? '' : ' dim'}`),
      isCurrent: () => stage.isCurrent,
      isReducedMotion: () => stage.isReduced,
    });
  const note = (finished: Promise<boolean>) => void finished.then((answer) => seen.push(`${Date.now()} ${answer}`));
  return { stage, seen, begin, note };
}

// Steps of 110 ms reach the minimum scan at 880; slow steps of 160, 240 and 330 lead to 1610, and
// the hold of 240 to 1850. Without a reply the scan gives up at 2860, the first step past 2800.
it.each([
  {
    name: 'a quick reply waits for the scan, the slowing and the hold',
    end: ['770 drawing b', '880 slowing a', '1040 slowing b', '1280 slowing a', '1610 settled b', '1850 true'],
  },
  { name: 'a reply after the scan', replyAt: 5000, end: ['2860 waiting null', '5000 settled b', '5000 true'] },
  { name: 'a duplicate', result: won('b', true), end: ['0 drawing a', '50 settled b', '50 true'] },
  { name: 'reduced motion', isReduced: true, end: ['0 waiting null', '50 settled b', '50 true'] },
  { name: 'no candidate', prizes: [prize('b', false)], end: ['0 waiting null', '50 settled null', '50 true'] },
  { name: 'a prize that took no part', result: won('gone'), end: ['1610 settled null', '1850 true'] },
  {
    name: 'a single prize pulses',
    prizes: [prize('b')],
    end: ['960 slowing b', '1120 slowing b dim', '1360 slowing b', '1690 settled b', '1930 true'],
  },
])('$name', async ({ prizes = mixed, result = won('b'), replyAt = 50, isReduced = false, end }) => {
  const { stage, seen, begin, note } = play(prizes);
  stage.isReduced = isReduced;
  const motion = begin();
  await jest.advanceTimersByTimeAsync(replyAt);
  note(motion.finish(result));
  await jest.advanceTimersByTimeAsync(5000);
  expect(seen.slice(-end.length)).toEqual(end);
});

// Leaving is noticed at the next timer: at 150 that is the step at 220, at 1700 the end of the
// hold at 1850.
it.each([
  ['cancel', 150, ['110 drawing b', '150 false']],
  ['skip', 150, ['150 settled b', '150 true']],
  ['leave', 150, ['110 drawing b', '220 false']],
  ['leave', 1700, ['1610 settled b', '1850 false']],
] as const)('%s after %i ms', async (event, at, end) => {
  const { stage, seen, begin, note } = play(mixed);
  const motion = begin();
  note(motion.finish(won('b')));
  await jest.advanceTimersByTimeAsync(at);
  if (event === 'leave') stage.isCurrent = false;
  else motion[event]();
  await jest.advanceTimersByTimeAsync(5000);
  // A motion that has ended answers false, even if it first answered true.
  expect(await motion.finish(won('b'))).toBe(false);
  expect(seen.slice(-2)).toEqual(end);
});
