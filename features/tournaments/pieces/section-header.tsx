import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

type SectionHeaderProps = { title: string; onMorePress?: () => void };

export function SectionHeader({ title, onMorePress }: SectionHeaderProps) {
  return (
    <View style={styles.header}>
      <MaterialCommunityIcons name="fire" size={21} color="#FF7A45" />
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Press
        accessibilityRole={onMorePress && 'button'}
        disabled={!onMorePress}
        style={styles.more}
        onPress={onMorePress}
      >
        <Text style={styles.moreLabel}>查看更多</Text>
        <MaterialCommunityIcons name="chevron-right" size={17} color="#B9B5D6" />
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 32 },
  title: { ...TEXT.heading, flex: 1, color: '#FFFFFF', fontWeight: '800' },
  // As large as a finger, without moving the words.
  more: { flexDirection: 'row', alignItems: 'center', margin: -12, padding: 12 },
  moreLabel: { ...TEXT.small, color: '#B9B5D6' },
});
