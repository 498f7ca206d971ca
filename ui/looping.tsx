import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

import type { LoopingProps, Motion } from './motion';

const EASINGS = { linear: Easing.linear, out: Easing.out(Easing.quad), inOut: Easing.inOut(Easing.quad) };

/** Moves without end, and without the script. */
export function Looping({ motion, isRunning = true, style, ...view }: LoopingProps) {
  const [elapsed] = useState(() => new Animated.Value(0));
  const description = JSON.stringify(motion);
  useEffect(() => {
    if (!isRunning) return;
    const { times, easing = 'linear', delay = 0 }: Motion = JSON.parse(description);
    const duration = times.at(-1)!;
    const round = { toValue: duration, duration, easing: easeEach(times, EASINGS[easing]), isInteraction: false };
    // oxlint-disable-next-line no-restricted-properties -- a phone's native driver does it all
    const rounds = Animated.loop(Animated.timing(elapsed, { ...round, useNativeDriver: true }));
    const loop = Animated.sequence([Animated.delay(delay), rounds]);
    loop.start();
    return () => {
      loop.stop();
      elapsed.setValue(0);
    };
  }, [description, isRunning, elapsed]);

  const valueOf = <T extends number | string>(outputRange: T[]) =>
    elapsed.interpolate({ inputRange: motion.times, outputRange });
  const transform = Object.entries(motion.transform).map(([name, values]) => ({ [name]: valueOf(values) }));
  const opacity = motion.opacity && valueOf(motion.opacity);
  return <Animated.View {...view} style={[style, { transform }, opacity && { opacity }]} />;
}

/** Eases each part of a round by itself, yet in one timing: between two the script would have to act. */
const easeEach = (times: number[], ease: (part: number) => number) => (progress: number) => {
  const end = times.at(-1)!;
  const next = times.findIndex((time) => time > progress * end);
  if (next < 1) return progress;
  const [from, to] = [times[next - 1]!, times[next]!];
  return (from + (to - from) * ease((progress * end - from) / (to - from))) / end;
};
