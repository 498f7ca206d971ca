/*
 * Gives panels a shared heading row and a round icon button to put in it. `PanelHeading` lets the
 * title column grow, which pushes its children to the right edge. `IconButton` holds no state and
 * passes presses and the expanded flag straight on.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Press, type PressProps } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { netbarLotteryStyles as look } from './venue-look';

/** Over a panel, with its controls at the right. */
export function PanelHeading({ title, note, children }: { title: string; note?: string; children?: ReactNode }) {
  return (
    <View style={[look.row, styles.heading]}>
      <View style={look.grow}>
        <Text accessibilityRole="header" style={look.title}>
          {title}
        </Text>
        {!!note && <Text style={look.note}>{note}</Text>}
      </View>
      {children}
    </View>
  );
}

type IconButtonProps = Pick<PressProps, 'disabled' | 'aria-expanded' | 'onPress'> & {
  icon: MaterialIconName;
  label: string;
};

/** At the right of a panel's title. */
export function IconButton({ icon, label, ...press }: IconButtonProps) {
  // An icon carries no words, so `label` is what a screen reader says. The 44 by 44 box keeps the
  // touch target well above the 21 point icon.
  return (
    <Press {...press} accessibilityLabel={label} style={styles.button}>
      <MaterialCommunityIcons name={icon} size={21} color={HOME_COLORS.secondary} />
    </Press>
  );
}

const styles = StyleSheet.create({
  heading: { gap: 16 },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22 },
});
