import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

type InlineStateProps = { text: string; isLoading?: boolean; hasFailed?: boolean; icon?: MaterialIconName };

/** What a card or a dialog says in place of its content. */
export function InlineState({ text, isLoading, hasFailed, icon }: InlineStateProps) {
  const glyph = hasFailed ? 'alert-circle-outline' : icon;
  const color = hasFailed ? Dark.skin.danger : Dark.skin.muted;
  return (
    <View style={styles.state}>
      {glyph && <MaterialCommunityIcons name={glyph} size={20} color={color} />}
      {isLoading ? (
        <Dark.Wait text={text} />
      ) : hasFailed ? (
        <Dark.ErrorLine text={text} />
      ) : (
        <Text style={[styles.text, { color }]}>{text}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  state: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingVertical: 20 },
  text: { ...TEXT.small, flexShrink: 1, textAlign: 'center' },
});
