import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactElement } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { SoftButton } from '../controls/soft-button';
import type { IoniconName } from '../icon-names';
import { Text } from '../text';
import { TournamentColors, type Variant } from '../tokens';

type PageStateProps = {
  is: 'loading' | 'failed' | 'empty';
  text?: string;
  hint?: string;
  /** The name of a glyph, or an element in its place. */
  icon?: IoniconName | ReactElement;
  variant?: Variant;
  actionLabel?: string;
  actionAccessibilityLabel?: string;
  onActionPress?: () => void;
};

const COLORS = {
  light: {
    spinner: TournamentColors.accent,
    danger: TournamentColors.danger,
    text: TournamentColors.textMuted,
    hint: TournamentColors.textSoft,
  },
  dark: { spinner: '#A875FF', danger: '#F0647F', text: '#B9B5D6', hint: '#8F8AB8' },
};

/** What a page says where it has nothing to show: not yet, not this time, or not at all. */
export function PageState(props: PageStateProps) {
  const { is, text, hint, icon, variant = 'light', actionLabel, actionAccessibilityLabel, onActionPress } = props;
  const colors = COLORS[variant];
  const hasFailed = is === 'failed';
  const glyph = icon ?? (hasFailed ? 'alert-circle-outline' : undefined);
  return (
    <View style={styles.state}>
      {is === 'loading' && <ActivityIndicator color={colors.spinner} />}
      {typeof glyph === 'string' ? (
        <Ionicons name={glyph} size={38} color={hasFailed ? colors.danger : colors.hint} />
      ) : (
        glyph
      )}
      {!!text && (
        <Text accessibilityRole={hasFailed ? 'alert' : undefined} style={[styles.text, { color: colors.text }]}>
          {text}
        </Text>
      )}
      {!!hint && <Text style={[styles.hint, { color: colors.hint }]}>{hint}</Text>}
      {!!actionLabel && (
        <SoftButton
          variant={variant}
          label={actionLabel}
          accessibilityLabel={actionAccessibilityLabel}
          onPress={onActionPress}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  state: { alignItems: 'center', gap: 12, paddingVertical: 48, paddingHorizontal: 24 },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  hint: { marginTop: -6, fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
