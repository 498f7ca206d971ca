import { AccessibilityInfo } from 'react-native';

/** A change that comes before the answer to the question is the newer word. */
export function watchReducedMotion(tell: (isReduced: boolean) => void) {
  let isAsking = true;
  const hear = (isReduced: boolean) => {
    isAsking = false;
    tell(isReduced);
  };
  const changes = AccessibilityInfo.addEventListener('reduceMotionChanged', hear);
  AccessibilityInfo.isReduceMotionEnabled().then(
    (isReduced) => isAsking && hear(isReduced),
    () => {},
  );
  return () => changes.remove();
}
