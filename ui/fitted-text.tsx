import type { TextProps } from 'react-native';

import { Text } from './text';

/** Text on one line, smaller rather than cut. */
export const FittedText = ({ minimumFontScale = 0.5, ...text }: Omit<TextProps, 'onLayout'>) => (
  <Text {...text} adjustsFontSizeToFit minimumFontScale={minimumFontScale} numberOfLines={1} />
);
