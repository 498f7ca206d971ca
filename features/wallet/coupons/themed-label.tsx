import { StyleSheet, type TextProps } from 'react-native';

import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

export const ThemedLabel = ({ style, ...rest }: TextProps) => <Text {...rest} style={[styles.label, style]} />;

const styles = StyleSheet.create({
  label: { color: TournamentColors.text, includeFontPadding: false },
});
