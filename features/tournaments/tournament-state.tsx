import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

type TournamentStateProps = {
  icon: MaterialIconName;
  title: string;
  actionLabel?: string;
  onActionPress?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** What a dark page of the event centre shows in place of rows: loading, failed or empty. */
export const TournamentState = ({ icon, title, actionLabel, onActionPress, style }: TournamentStateProps) => (
  <Dark.Card style={[styles.box, style]}>
    <MaterialCommunityIcons name={icon} size={26} color={Dark.skin.muted} />
    <Text style={styles.title}>{title}</Text>
    {actionLabel && (
      <Dark.Button look="soft" isSmall label={actionLabel} style={styles.action} onPress={onActionPress} />
    )}
  </Dark.Card>
);

const styles = StyleSheet.create({
  box: { minHeight: 104, alignItems: 'center', justifyContent: 'center', gap: 8 },
  title: { ...TEXT.small, color: Dark.skin.muted, textAlign: 'center' },
  action: { minWidth: 90, marginTop: 4, borderWidth: 1, borderColor: Dark.skin.onSoft },
});
