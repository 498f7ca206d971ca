import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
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
  name: { color: TournamentColors.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  message: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 17 },
});
