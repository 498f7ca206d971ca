import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake';
import { useEffect, useId, useRef } from 'react';

/** Each turn has a tag of its own, so that the late end of one can't switch the next off. */
export function useKeepAwakeWhile(isLive: boolean): void {
  const screenId = useId();
  const activations = useRef(0);
  useEffect(() => {
    if (!isLive) return;
    activations.current += 1;
    const tag = `voice-room-${screenId}-${activations.current}`;
    const activation = activateKeepAwakeAsync(tag).catch(() => console.warn('语聊房屏幕常亮启用失败'));
    return () => {
      activation.then(() => deactivateKeepAwake(tag)).catch(() => console.warn('语聊房屏幕常亮解除失败'));
    };
  }, [isLive, screenId]);
}
