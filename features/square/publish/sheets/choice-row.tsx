import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Press, type PressProps } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { ACCENT, Publish, look, skin } from '../look';

type ChoiceRowProps = Omit<PressProps, 'description'> & {
  title: string;
  description?: string;
  /** In place of its tick. */
  icon?: MaterialIconName;
};

export function ChoiceRow({ title, description, icon, ...button }: ChoiceRowProps) {
  const isChosen = button['aria-checked'] === true;
  return (
    <Press
      accessibilityLabel={title}
      description={description}
      {...button}
      style={[look.card, look.row, styles.row, isChosen && styles.chosen]}
    >
      <View style={look.fill}>
        <Text numberOfLines={1} style={look.title}>
          {title}
        </Text>
        {description ? <Text style={look.note}>{description}</Text> : null}
      </View>
      {icon ? (
        <MaterialCommunityIcons name={icon} size={22} color={isChosen ? skin.onSoft : skin.muted} />
      ) : (
        <Publish.Tick isOn={isChosen} />
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 50, paddingVertical: 10, paddingHorizontal: 14 },
  chosen: { borderColor: ACCENT, backgroundColor: skin.soft },
});
