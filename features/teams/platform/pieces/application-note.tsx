import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

/** The left part of an application's row: who applied, or where, and with what words. */
export function ApplicationNote({ name, message }: { name: string; message: string }) {
  return (
    <View style={styles.note}>
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <Text style={styles.message}>{message || '未填写申请说明'}</Text>
    </View>
  );
}

export const applicationStyles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingTop: 10,
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
  },
});

const styles = StyleSheet.create({
  note: { flex: 1, gap: 2 },
  name: { ...TEXT.body, color: TournamentColors.text, fontWeight: '700' },
  message: { ...TEXT.note, color: TournamentColors.textMuted },
});
