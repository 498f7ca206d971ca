import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { panelStyles } from '@/features/home-netbar/panel-styles';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentShadow } from '@/ui/tokens';

/** Where a login returns to that the hub or one of its panels asked for. */
export const OWNER_HUB = '/me/netbar';

/** No owner's call names a venue: these keep loads and stored records apart, and check the replies. */
export type OwnerPanelProps = { venueId: number; accountKey: string };

type OwnerCardProps = {
  title?: string;
  /** At the right of the title. */
  note?: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function OwnerCard({ title, note, style, children }: OwnerCardProps) {
  return (
    <View style={[styles.card, style]}>
      {!!title && <OwnerHeading title={title} note={note} />}
      {children}
    </View>
  );
}

export function OwnerHeading({ title, note }: { title: string; note?: string }) {
  return (
    <View style={panelStyles.row}>
      <Text accessibilityRole="header" style={[panelStyles.title, panelStyles.grow]}>
        {title}
      </Text>
      {!!note && <Text style={panelStyles.note}>{note}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 20, backgroundColor: HOME_COLORS.surface, ...TournamentShadow },
});
