/*
 * Shows a message in the size of body text and the danger colour, where a page can't be shown.
 */
import { StyleSheet } from 'react-native';

import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { TournamentColors } from '../tokens';

export function RichTextError({ text }: { text: string }) {
  return <Text style={styles.error}>{text}</Text>;
}

const styles = StyleSheet.create({
  error: { ...TEXT.body, color: TournamentColors.danger },
});
