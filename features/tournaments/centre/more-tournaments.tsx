import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet } from 'react-native';

import type { Load } from '@/core/loading/loader';
import { hasMore } from '@/core/loading/paging';
import { Text } from '@/ui/text';

import type { TournamentList } from './tournament-page';

type MoreTournamentsProps = { load: Load<TournamentList>; onPress: (list: TournamentList) => void };

/** Under the last tournament, for as long as there is a further page. */
export function MoreTournaments({ load, onPress }: MoreTournamentsProps) {
  if (load.is !== 'ready' || !hasMore(load.data)) return null;
  const isLoading = load.running === 'more';
  return (
    <Pressable
      accessibilityRole="button"
      disabled={load.running !== undefined}
      style={({ pressed }) => [styles.button, (pressed || load.running) && styles.dimmed]}
      onPress={() => onPress(load.data)}
    >
      <Text style={styles.label}>{isLoading ? '加载中' : '查看更多赛事'}</Text>
      {!isLoading && <MaterialCommunityIcons name="chevron-down" size={18} color="#C9A8FF" />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    borderWidth: 1,
    borderColor: 'rgba(142, 69, 255, 0.42)',
    borderRadius: 22,
    backgroundColor: 'rgba(142, 69, 255, 0.12)',
  },
  dimmed: { opacity: 0.6 },
  label: { color: '#C9A8FF', fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
