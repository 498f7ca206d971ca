import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { GOLD, texts } from '../texts';
import type { PeipeiService } from './records';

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
    <View role="group" aria-label={game_title}>
      <Dark.Card style={styles.card}>
        <Picture
          source={game_image}
          standIn={<Ionicons name="game-controller-outline" size={26} color={Dark.skin.muted} />}
          style={styles.picture}
        />
        <View style={styles.texts}>
          <View style={styles.titleLine}>
            <Text numberOfLines={1} style={[texts.name, styles.title]}>
              {game_title}
            </Text>
            {(status === 0 || status === 1) && (
              <Text style={[styles.pill, status === 0 && styles.underReview, isPaused && styles.dimmed]}>
                {status === 1 ? '已审核' : '审核中'}
              </Text>
            )}
          </View>
          {status === 1 && zanting === 0 && <Text style={[texts.label, styles.open]}>接单中</Text>}
          {status === 1 && isPaused && <Text style={texts.label}>暂停接单</Text>}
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
      </Dark.Card>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center' },
  picture: { width: 72, height: 72, borderRadius: 14, backgroundColor: Dark.skin.soft },
  texts: { flex: 1, gap: 8 },
  titleLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  title: { flexShrink: 1 },
  pill: {
    flexShrink: 0,
    overflow: 'hidden',
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: Dark.skin.soft,
    color: Dark.skin.onSoft,
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '700',
  },
  underReview: { backgroundColor: 'rgba(255, 212, 121, 0.16)', color: GOLD },
  open: { color: '#4ADE80' },
  buttons: { gap: 6 },
  dimmed: { opacity: 0.55 },
});
