import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '../icon-names';
import { type Kit, Light } from '../kits';
import { Spinner } from '../spinner';
import { Text } from '../text';
import { TEXT } from '../text-sizes';

type PageStateProps = {
  is: 'loading' | 'failed' | 'empty';
  text?: string;
  hint?: string;
  /** The name of a glyph, or an element in its place. */
  icon?: IoniconName | ReactElement;
  /** Of the ground that it stands on. */
  kit?: Kit;
  actionLabel?: string;
  actionAccessibilityLabel?: string;
  onActionPress?: () => void;
};

/** What a page says where it has nothing to show: not yet, not this time, or not at all. */
export function PageState(props: PageStateProps) {
  const { is, text, hint, icon, kit = Light, actionLabel, actionAccessibilityLabel, onActionPress } = props;
  const { skin, Button } = kit;
  const hasFailed = is === 'failed';
  const glyph = icon ?? (hasFailed ? 'alert-circle-outline' : undefined);
  return (
    <View style={styles.state}>
      {is === 'loading' && <Spinner color={skin.onSoft} />}
      {typeof glyph === 'string' ? (
        <Ionicons name={glyph} size={38} color={hasFailed ? skin.danger : skin.muted} />
      ) : (
        glyph
      )}
      {!!text && (
        <Text accessibilityRole={hasFailed ? 'alert' : undefined} style={[styles.text, { color: skin.muted }]}>
          {text}
        </Text>
      )}
      {!!hint && <Text style={[styles.hint, { color: skin.muted }]}>{hint}</Text>}
      {!!actionLabel && (
        <Button
          look="soft"
          label={actionLabel}
          accessibilityLabel={actionAccessibilityLabel}
          style={styles.action}
          onPress={onActionPress}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  state: { alignItems: 'center', gap: 12, paddingVertical: 48, paddingHorizontal: 24 },
  action: { minWidth: 140 },
  text: { ...TEXT.body, textAlign: 'center' },
  hint: { ...TEXT.note, marginTop: -6, textAlign: 'center' },
});
