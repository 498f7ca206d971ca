import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { TeamReviewNotice } from '../texts';
import { IconLine } from './icon-line';

const FAINT = '14';

export function ReviewNotice({ title, description, color, icon }: TeamReviewNotice) {
  return (
    <View style={[styles.notice, { borderLeftColor: color, backgroundColor: color + FAINT }]}>
      <IconLine bold icon={icon} text={title} color={color} size={15} />
      <Text style={styles.description}>{description}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { gap: 4, padding: 12, borderLeftWidth: 4, borderRadius: 10 },
  description: { ...TEXT.small, color: TournamentColors.text },
});
