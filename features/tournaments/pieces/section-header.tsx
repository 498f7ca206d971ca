import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

type SectionHeaderProps = { title: string; onMorePress?: () => void };

export function SectionHeader({ title, onMorePress }: SectionHeaderProps) {
  return (
    <View style={styles.header}>
      <MaterialCommunityIcons name="fire" size={21} color="#FF7A45" />
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Pressable
        accessibilityRole={onMorePress && 'button'}
        disabled={!onMorePress}
        hitSlop={12}
        style={({ pressed }) => [styles.more, pressed && styles.pressed]}
        onPress={onMorePress}
      >
        <Text style={styles.moreLabel}>查看更多</Text>
        <MaterialCommunityIcons name="chevron-right" size={17} color="#B9B5D6" />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 32 },
  title: { flex: 1, color: '#FFFFFF', fontSize: 17, lineHeight: 24, fontWeight: '800' },
  more: { flexDirection: 'row', alignItems: 'center' },
  pressed: { opacity: 0.7 },
  moreLabel: { color: '#B9B5D6', fontSize: 13, lineHeight: 18 },
});
