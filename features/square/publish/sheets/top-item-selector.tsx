import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ScrollView, StyleSheet } from 'react-native';

import type { SquareTopItem } from '@/features/square/records';
import { Picture } from '@/ui/media/picture';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { look, skin } from '../look';

type SquareTopItemSelectorProps = {
  visible: boolean;
  items: SquareTopItem[];
  onClose: () => void;
  onSelect: (item: SquareTopItem) => void;
};

export function SquareTopItemSelector({ items, onSelect, ...sheet }: SquareTopItemSelectorProps) {
  return (
    <AppBottomDrawer title="置顶道具" closeAccessibilityLabel="关闭置顶道具选择" maxHeight="76%" {...sheet}>
      {items.length === 0 ? (
        <Text style={styles.none}>暂无可用置顶道具</Text>
      ) : (
        <ScrollView contentContainerStyle={styles.grid}>
          {items.map((item, position) => (
            <Press
              key={position}
              accessibilityLabel={`使用${item.gift_name}`}
              style={[look.card, styles.card]}
              onPress={() => onSelect(item)}
            >
              <Picture
                source={item.image}
                contentFit="contain"
                standIn={<MaterialCommunityIcons name="pin-outline" size={34} color={skin.muted} />}
                style={styles.image}
              />
              <Text numberOfLines={2} style={styles.name}>
                {item.gift_name}
              </Text>
              <Text style={styles.use}>使用</Text>
            </Press>
          ))}
        </ScrollView>
      )}
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  none: { paddingVertical: 48, color: skin.muted, fontSize: 14, textAlign: 'center' },
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  card: { width: '30.9%', minHeight: 142, alignItems: 'center', gap: 4, padding: 8 },
  image: { width: '100%', aspectRatio: 1 },
  name: { ...TEXT.small, color: skin.text, fontWeight: '700', textAlign: 'center' },
  use: { ...TEXT.note, color: skin.onSoft },
});
