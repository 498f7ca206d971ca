import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { Home } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { Badge } from './badge';
import type { InboxView } from './inbox';
import type { NoticeType } from './notices';

/** By the type of their notices. */
export const SHORTCUTS = [
  { label: '评论我的', icon: 'chatbubble-ellipses', color: '#4DA3FF' },
  { label: '收到的赞', icon: 'heart', color: '#FF6B9A' },
  { label: '系统通知', icon: 'notifications', color: '#8B5CF6' },
  { label: '关注我的', icon: 'person-add', color: '#FF9A3D' },
] as const;

const COMPACT_BELOW = 380;

type NoticeShortcutsProps = { notices: InboxView['notices']; onOpen: (type: NoticeType, label: string) => void };

export function NoticeShortcuts({ notices, onOpen }: NoticeShortcutsProps) {
  const isCompact = useWindowDimensions().width < COMPACT_BELOW;
  return (
    <Home.Card style={styles.card}>
      {notices.map(({ type, unread }, index) => {
        const { label, icon, color } = SHORTCUTS[type];
        return (
          <Press
            key={type}
            style={[styles.row, isCompact && styles.compact, index > 0 && styles.divided]}
            onPress={() => onOpen(type, label)}
          >
            <View style={[styles.icon, { backgroundColor: color }]}>
              <Ionicons name={icon} size={20} color="#FFFFFF" />
            </View>
            <Text style={styles.label}>{label}</Text>
            <Badge count={unread} />
            <Ionicons name="chevron-forward" size={16} color={TournamentColors.textSoft} />
          </Press>
        );
      })}
    </Home.Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 0, paddingVertical: 2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 14 },
  compact: { gap: 8, paddingVertical: 10 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: TournamentColors.line },
  icon: { width: 42, height: 42, alignItems: 'center', justifyContent: 'center', borderRadius: 21 },
  label: { ...TEXT.label, flex: 1, color: TournamentColors.text, fontWeight: '700' },
});
