import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type ComponentProps } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';

import { Button } from '../controls';
import { COLORS, look } from '../look';

type ChoiceRowProps = ComponentProps<typeof Button> & {
  title: string;
  description?: string;
  icon: MaterialIconName;
};

export function ChoiceRow({ title, description, icon, ...button }: ChoiceRowProps) {
  const isChosen = button['aria-checked'] === true;
  return (
    <Button accessibilityLabel={title} {...button} style={[look.card, look.row, styles.row, isChosen && styles.chosen]}>
      <View style={look.fill}>
        <Text numberOfLines={1} style={look.title}>
          {title}
        </Text>
        {description ? <Text style={look.note}>{description}</Text> : null}
      </View>
      <MaterialCommunityIcons name={icon} size={22} color={isChosen ? COLORS.accentText : COLORS.muted} />
    </Button>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 50, paddingVertical: 10, paddingHorizontal: 14, borderRadius: 12 },
  chosen: { borderColor: COLORS.accent, backgroundColor: COLORS.accentTint },
});
