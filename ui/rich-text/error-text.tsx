import { StyleSheet } from 'react-native';

import { Text } from '../text';
import { TournamentColors } from '../tokens';

export function RichTextError({ text }: { text: string }) {
  return <Text style={styles.error}>{text}</Text>;
}

const styles = StyleSheet.create({
  error: { color: TournamentColors.danger, fontSize: 14, lineHeight: 22 },
});
