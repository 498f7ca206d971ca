import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

const INK = '#8A5A00';

/** Stands in the place of what has to be paid for. */
export function LockNotice({ glyph, text }: { glyph: MaterialIconName; text: string }) {
  return (
    <View style={styles.notice}>
      <MaterialCommunityIcons name={glyph} size={20} color={INK} />
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

export const PaidNotice = ({ price }: { price: string }) => (
  <LockNotice glyph="lock-outline" text={`付费帖子，您需要支付 ${price}`} />
);

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: 14,
    borderWidth: 1,
    borderColor: '#F3E2B8',
    borderRadius: 12,
    backgroundColor: '#FFF9E8',
  },
  text: { ...TEXT.body, flex: 1, color: INK },
});
