import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { FittedText } from '../fitted-text';
import type { MaterialIconName } from '../icon-names';
import { Spinner } from '../spinner';
import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { Press } from './press';
import type { Skin } from './skins';

type ButtonProps = {
  label: string;
  /** A second, smaller line. */
  hint?: string;
  /** Where the label alone would say too little. */
  accessibilityLabel?: string;
  /** The name of a glyph, or an element in its place. */
  icon?: MaterialIconName | ReactElement;
  /** From the one thing to do, by way of what takes something back, down to a bare word within a text. */
  look?: 'main' | 'soft' | 'danger' | 'word';
  isSmall?: boolean;
  /** Its work runs: a spinner, no presses, and a text in place of the label where one is given. */
  busy?: boolean | string;
  disabled?: boolean;
  /** Its place alone. */
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
};

/** The button with a word, of all areas. */
export function createButton(skin: Skin) {
  const looks = {
    main: { ground: skin.main, color: skin.onMain },
    soft: { ground: skin.soft, color: skin.onSoft },
    danger: { ground: skin.soft, color: skin.danger },
    word: { ground: 'transparent', color: skin.onSoft },
  };

  return function Button(props: ButtonProps) {
    const {
      label,
      hint,
      icon,
      look = 'main',
      isSmall = look === 'word',
      busy = false,
      disabled,
      style,
      onPress,
    } = props;
    const { ground, color: ownColor } = looks[look];
    const isDisabled = disabled || !!busy;
    const states = look === 'word' ? undefined : skin.states;
    const color = (isDisabled && states?.disabledLabel) || ownColor;
    const text = typeof busy === 'string' ? busy : label;
    return (
      <Press
        accessibilityLabel={props.accessibilityLabel ?? text}
        description={hint}
        aria-busy={!!busy}
        disabled={isDisabled}
        states={states}
        style={[
          styles.button,
          isSmall && styles.small,
          look === 'word' && styles.word,
          typeof ground === 'string' && { backgroundColor: ground },
          style,
        ]}
        onPress={onPress}
      >
        {typeof ground !== 'string' && !(isDisabled && states) && (
          <LinearGradient colors={ground} start={[0, 0]} end={[1, 0]} style={StyleSheet.absoluteFill} />
        )}
        {busy ? (
          <Spinner size="small" color={color} />
        ) : typeof icon === 'string' ? (
          <MaterialCommunityIcons name={icon} size={isSmall ? 16 : 18} color={color} />
        ) : (
          icon
        )}
        <View style={styles.lines}>
          <FittedText minimumFontScale={0.7} style={[styles.label, isSmall && styles.smallLabel, { color }]}>
            {text}
          </FittedText>
          {!!hint && (
            <Text numberOfLines={1} style={[styles.hint, { color }]}>
              {hint}
            </Text>
          )}
        </View>
      </Press>
    );
  };
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: 16,
    borderRadius: 24,
    overflow: 'hidden',
  },
  small: { minHeight: 36, paddingHorizontal: 12 },
  // As high as a finger, without moving the text that it stands in.
  word: { minHeight: 44, marginVertical: -12, marginHorizontal: -8, paddingHorizontal: 8 },
  lines: { flexShrink: 1 },
  label: { ...TEXT.label, fontWeight: '700', textAlign: 'center' },
  smallLabel: TEXT.small,
  hint: { ...TEXT.caption, opacity: 0.8, textAlign: 'center' },
});
