import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { COMPANION_COLORS as COLORS, DARK_CARD } from '@/features/companions/colors';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import type { PeipeiService } from '../records';

type ServiceCardProps = {
  service: PeipeiService;
  /** The service whose editor is being prepared. */
  preparingId: string | null;
  onDelete: () => void;
  onEdit: () => void;
  onTogglePause: () => void;
};

export function ServiceCard({ service, preparingId, onDelete, onEdit, onTogglePause }: ServiceCardProps) {
  const { id, game_title, game_image, status, zanting } = service;
  const isPaused = zanting === 1;
  const isPreparing = preparingId === id;
  return (
    <View role="group" aria-label={game_title} style={styles.card}>
      <Picture
        source={game_image}
        standIn={<Ionicons name="game-controller-outline" size={26} color={COLORS.muted} />}
        style={styles.picture}
      />
      <View style={styles.texts}>
        <View style={styles.titleLine}>
          <Text numberOfLines={1} style={styles.title}>
            {game_title}
          </Text>
          {(status === 0 || status === 1) && (
            <Text style={[styles.pill, status === 0 && styles.underReview, isPaused && styles.dimmed]}>
              {status === 1 ? '已审核' : '审核中'}
            </Text>
          )}
        </View>
        {status === 1 && zanting === 0 && <Text style={[styles.state, styles.open]}>接单中</Text>}
        {status === 1 && isPaused && <Text style={styles.state}>暂停接单</Text>}
      </View>
      <View style={styles.buttons}>
        <Dark.Button look="soft" isSmall label="删除" onPress={onDelete} />
        <Dark.Button
          look="soft"
          isSmall
          label={isPreparing ? '' : '修改'}
          accessibilityLabel="修改"
          busy={isPreparing}
          disabled={preparingId !== null}
          onPress={onEdit}
        />
        <Dark.Button
          isSmall
          look={isPaused ? 'main' : 'soft'}
          label={isPaused ? '开启' : '暂停'}
          onPress={onTogglePause}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...DARK_CARD, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  picture: { width: 72, height: 72, borderRadius: 14, backgroundColor: COLORS.accentWash },
  texts: { flex: 1, gap: 8 },
  titleLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1, color: COLORS.text, fontSize: 16, lineHeight: 22, fontWeight: '800' },
  pill: {
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: COLORS.accentWash,
    color: COLORS.accent,
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '700',
  },
  underReview: { backgroundColor: 'rgba(255, 212, 121, 0.16)', color: COLORS.price },
  state: { color: COLORS.muted, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  open: { color: '#4ADE80' },
  buttons: { gap: 6 },
  dimmed: { opacity: 0.55 },
});
