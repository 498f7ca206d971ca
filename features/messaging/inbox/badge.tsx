import { StyleSheet } from 'react-native';

import { Text } from '@/ui/text';

export const UNREAD_COLOR = '#EF4444';

export function Badge({ count }: { count: number }) {
  if (count <= 0) return null;
  return <Text style={styles.badge}>{count > 99 ? '99+' : count}</Text>;
}

const styles = StyleSheet.create({
  badge: {
    minWidth: 18,
    paddingHorizontal: 5,
    borderRadius: 9,
    backgroundColor: UNREAD_COLOR,
    color: '#FFFFFF',
    fontSize: 11,
    lineHeight: 18,
    fontWeight: '800',
    textAlign: 'center',
  },
});
