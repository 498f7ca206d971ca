import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';

import { onWayBack } from '@/core/platform/way-back';

import { Shield } from './shield';

/** What can't be closed at the moment holds nobody: without `close` the way back leaves the page. */
export function useWayBack(isOpen: boolean, close: (() => void) | undefined): void {
  const closeNow = useEffectEvent(() => close?.());
  const holds = isOpen && close !== undefined;
  useEffect(() => (holds ? onWayBack(() => closeNow()) : undefined), [holds]);
}

type WayBackProps = {
  /** Something has taken the page's place, such as a form. */
  isOpen: boolean;
  /** Does what the back button in it does. */
  onBack: () => void;
};

/**
 * The last child of a page that may show something else in its place. A phone's back key, or a browser's Back, then
 * closes that instead of leaving the page; and after each change the page takes no touch before it can be read.
 */
export function WayBack({ isOpen, onBack }: WayBackProps) {
  useWayBack(useIsFocused() && isOpen, onBack);
  const [change, setChange] = useState({ isOpen, count: 0 });
  if (change.isOpen !== isOpen) setChange({ isOpen, count: change.count + 1 });
  return change.count > 0 && <Shield key={change.count} />;
}
