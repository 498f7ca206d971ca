/*
 * Shows a card with an icon, a title and a sentence for a feature that can't be used yet. The
 * `type` prop picks an entry of a fixed table, so the card needs no data and handles no presses.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

/**
 * `as const` keeps the icon names as literals, which the icon component's `name` can be checked
 * against. The prop type comes from the keys, so a new entry needs no other change here.
 */
const FEATURES = {
  booking: {
    icon: 'calendar-outline',
    title: '在线订座',
    description: '当前网吧的在线订座服务尚未启用，启用后可在这里查看可预约时段。',
  },
  group: {
    icon: 'account-group-outline',
    title: '用户群',
    description: '当前网吧尚未配置用户群，负责人配置后会在这里显示加入入口。',
  },
} as const;

/** Stands for a service that no venue offers yet. */
export function NetbarDetailFeaturePanel({ type }: { type: keyof typeof FEATURES }) {
  const { icon, title, description } = FEATURES[type];
  return (
    <Home.Card style={styles.card}>
      <View style={styles.circle}>
        <MaterialCommunityIcons name={icon} size={30} color={HOME_COLORS.primary} />
      </View>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.description}>{description}</Text>
    </Home.Card>
  );
}

/**
 * The radius of 32 is half of 64, which makes the square a circle.
 */
const styles = StyleSheet.create({
  card: { minHeight: 220, alignItems: 'center', justifyContent: 'center', gap: 10 },
  circle: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: '#F1EAFF',
  },
  title: { ...TEXT.title, color: HOME_COLORS.text, fontWeight: '800' },
  description: { ...TEXT.small, maxWidth: 280, color: HOME_COLORS.secondary, textAlign: 'center' },
});
