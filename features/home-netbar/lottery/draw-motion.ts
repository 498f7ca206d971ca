/*
 * Runs a highlight over the prizes that can be won, and holds the result back until the highlight
 * has come to rest. `highlight` shows a frame and sets a timer, `step` decides what follows, and
 * `settle` shows the end; one timer at most is pending. `finish` usually just stores the result
 * for the next step to find. Every way out goes through `stop`, which resolves the shared promise.
 */
import type { NetbarDrawResult, NetbarPrize } from '../records';

const TIMING = Object.freeze({
  scanDelay: 110,
  /** A single prize pulses. */
  pulseDelay: 240,
  minimumScanMs: 880,
  maximumScanMs: 2800,
  slowDelays: [160, 240, 330],
  holdMs: 240,
});

export type NetbarDrawFrame = {
  phase: 'drawing' | 'slowing' | 'waiting' | 'settled';
  /**
   * Null while waiting, and at the end if the result names none of the highlighted prizes.
   */
  activeId: string | null;
  lit: boolean;
};

type Stage = {
  prizes: NetbarPrize[];
  onFrame: (frame: NetbarDrawFrame) => void;
  /** Asked before every frame; false ends the motion. */
  isCurrent: () => boolean;
  isReducedMotion: () => boolean;
};

/** Returns what calls it off. */
type Clock = (delayMs: number, happen: () => void) => () => void;

const timers: Clock = (delayMs, happen) => {
  const timer = setTimeout(happen, delayMs);
  return () => clearTimeout(timer);
};

export type NetbarDrawMotion = ReturnType<typeof startNetbarDrawMotion>;

/** The highlight that runs over the prizes while the service draws. It also decides when the result may be shown. */
export function startNetbarDrawMotion({ prizes, onFrame, isCurrent, isReducedMotion }: Stage, after: Clock = timers) {
  const candidates = prizes
    .filter((prize) => prize.available && prize.effective_probability_bp > 0)
    .map(({ id }) => id);
  // A copy, because `shift` empties it; the shared list would leave the next motion without its
  // slowing.
  const slowDelays = [...TIMING.slowDelays];
  let isStopped = false;
  let settlesAtOnce = false;
  let result: NetbarDrawResult | undefined;
  let steps = 0;
  let scannedMs = 0;
  let clearTimer: (() => void) | undefined;
  let release: (hasSettled: boolean) => void;
  const released = new Promise<boolean>((resolve) => (release = resolve));

  function stop(hasSettled: boolean) {
    isStopped = true;
    clearTimer?.();
    release(hasSettled);
  }

  function deliver(phase: NetbarDrawFrame['phase'], activeId: string | null = null, lit = true): boolean {
    if (isStopped || !isCurrent()) stop(false);
    else onFrame({ phase, activeId, lit });
    // Read again, since `onFrame` may itself have cancelled the motion.
    return !isStopped;
  }

  function highlight(phase: 'drawing' | 'slowing', delayMs: number) {
    // A single prize is lit on even steps and dim on odd ones.
    const lit = candidates.length > 1 || steps % 2 === 0;
    if (deliver(phase, candidates[steps % candidates.length], lit)) clearTimer = after(delayMs, () => step(delayMs));
    steps += 1;
  }

  function step(delayMs: number) {
    scannedMs += delayMs;
    if (isReducedMotion()) return skip();
    // Tested before the maximum, so a reply that is there by the last step still gets its slowing.
    if (result && scannedMs >= TIMING.minimumScanMs) {
      const slower = slowDelays.shift();
      return slower ? highlight('slowing', slower) : settle(result);
    }
    return scannedMs >= TIMING.maximumScanMs ? skip() : highlight('drawing', delayMs);
  }

  const isHurried = ({ duplicate }: NetbarDrawResult) => settlesAtOnce || duplicate || isReducedMotion();

  function settle(known: NetbarDrawResult) {
    // `finish` and `skip` can arrive between two steps, and the pending step would otherwise run
    // on after the end.
    clearTimer?.();
    // Undefined for a blank or a prize that took no part; `deliver` turns that into null.
    const won = candidates.find((id) => known.outcome === 'won' && id === known.prize?.id);
    if (!deliver('settled', won)) return;
    if (isHurried(known)) stop(true);
    else clearTimer = after(TIMING.holdMs, () => stop(isCurrent()));
  }

  function skip() {
    clearTimer?.();
    // Kept for a result still to come: `finish` then settles without a hold.
    settlesAtOnce = true;
    if (result) settle(result);
    else deliver('waiting');
  }

  if (candidates.length === 0 || isReducedMotion()) skip();
  else highlight('drawing', candidates.length === 1 ? TIMING.pulseDelay : TIMING.scanDelay);

  return {
    /** True once the highlight has come to rest, false if it is cancelled before. */
    finish(known: NetbarDrawResult): Promise<boolean> {
      if (isStopped) return Promise.resolve(false);
      result = known;
      if (isHurried(known)) settle(known);
      return released;
    },
    cancel: () => stop(false),
    /** Ends the scanning at once. */
    skip,
  };
}
