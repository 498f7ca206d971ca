import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { TEAM_PAGE_WIDTH } from '../tables';

/** The padding that makes a scroll view's content the page's centred column. */
export function usePageInsets(below = 30) {
  const { width } = useWindowDimensions();
  return {
    paddingTop: 4,
    paddingHorizontal: Math.max(16, (width - TEAM_PAGE_WIDTH) / 2),
    paddingBottom: useSafeAreaInsets().bottom + below,
  };
}
