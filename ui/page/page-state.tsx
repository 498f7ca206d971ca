import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { SoftButton } from '../controls/soft-button';
import { Text } from '../text';
import { TournamentColors } from '../tokens';

type PageStateProps = {
  is: 'loading' | 'failed' | 'empty';
  text?: string;
  hint?: string;
  icon?: keyof typeof Ionicons.glyphMap;
  actionLabel?: string;
  onActionPress?: () => void;
};

/** What a light page says where it has nothing to show: not yet, not this time, or not at all. */
export function PageState({ is, text, hint, icon, actionLabel, onActionPress }: PageStateProps) {
  const hasFailed = is === 'failed';
  const glyph = icon ?? (hasFailed ? 'alert-circle-outline' : undefined);
  return (
    <View style={styles.state}>
      {is === 'loading' && <ActivityIndicator color={TournamentColors.accent} />}
      {glyph && (
        <Ionicons name={glyph} size={38} color={hasFailed ? TournamentColors.danger : TournamentColors.textSoft} />
      )}
      {text && (
        <Text accessibilityRole={hasFailed ? 'alert' : undefined} style={styles.text}>
          {text}
        </Text>
      )}
      {hint && <Text style={styles.hint}>{hint}</Text>}
      {actionLabel && <SoftButton label={actionLabel} onPress={onActionPress} />}
    </View>
  );
}

const styles = StyleSheet.create({
  state: { alignItems: 'center', gap: 12, paddingVertical: 48, paddingHorizontal: 24 },
  text: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  hint: { marginTop: -6, color: TournamentColors.textSoft, fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
