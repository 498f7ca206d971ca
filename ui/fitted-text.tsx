import type { ReactNode } from 'react';
import { StyleSheet, type TextProps } from 'react-native';

import { Text } from './text';

type FittedTextProps = TextProps & {
  children: string;
  /** So many digits have room at the style's size; a Chinese character counts as two. */
  fits: number;
  /** Follows on the same line, in a size of its own. */
  unit?: ReactNode;
};

const widthOf = (text: string) => text.replace(/[\u2e80-\uffff]/g, '00').length;

/** An amount on one line, smaller rather than cut. A browser shrinks no text by itself, so the length decides. */
export function FittedText({ children, fits, unit, minimumFontScale = 0.5, style, ...rest }: FittedTextProps) {
  const { fontSize = 14 } = StyleSheet.flatten(style) ?? {};
  const scale = Math.max(minimumFontScale, Math.min(1, fits / widthOf(children)));
  return (
    <Text
      {...rest}
      adjustsFontSizeToFit
      minimumFontScale={minimumFontScale / scale}
      numberOfLines={1}
      style={[style, { fontSize: fontSize * scale }]}
    >
      {children}
      {unit}
    </Text>
  );
}
