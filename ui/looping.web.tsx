import { useLayoutEffect, useRef } from 'react';
import { View, type ViewInstance } from 'react-native';

import type { LoopingProps, Motion } from './motion';

const EASINGS = { linear: 'linear', out: 'cubic-bezier(0.33, 0.67, 0.67, 1)', inOut: 'ease-in-out' };

export function Looping({ motion, isRunning = true, ...view }: LoopingProps) {
  const element = useRef<ViewInstance & HTMLElement>(null);
  const description = JSON.stringify(motion);
  useLayoutEffect(() => {
    if (!isRunning) return;
    const { times, transform, opacity, easing = 'linear', delay }: Motion = JSON.parse(description);
    const duration = times.at(-1)!;
    const transforms = Object.entries(transform).map(([name, values]) =>
      values.map((value) => `${name}(${value}${name === 'translateX' ? 'px' : ''})`),
    );
    const round = {
      offset: times.map((time) => time / duration),
      transform: times.map((_, place) => transforms.map((values) => values[place]).join(' ')),
      ...(opacity && { opacity }),
      easing: EASINGS[easing],
    };
    const loop = element.current!.animate(round, { duration, delay, fill: 'backwards', iterations: Infinity });
    return () => loop.cancel();
  }, [description, isRunning]);
  return <View {...view} ref={element} />;
}
