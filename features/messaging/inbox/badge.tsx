import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

export const UNREAD_COLOR = '#EF4444';

export function Badge({ count }: { count: number }) {
  if (count <= 0) return null;
  return <Text style={styles.badge}>{count > 99 ? '99+' : count}</Text>;
}

const styles = StyleSheet.create({
  badge: {
    ...TEXT.caption,
    minWidth: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    backgroundColor: UNREAD_COLOR,
    color: '#FFFFFF',
    fontWeight: '800',
    textAlign: 'center',
  },
});
