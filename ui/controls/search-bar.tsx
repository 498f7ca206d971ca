import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, Keyboard, Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { Text } from '../text';
import { TournamentColors, type Variant } from '../tokens';
import { AppTextInput } from './text-input';

type SearchBarProps = {
  placeholder: string;
  value: string;
  variant?: Variant;
  /** While what an earlier search found is still on show. */
  isSearching?: boolean;
  /** On the button, in place of "搜索". */
  submitText?: string;
  submitStyle?: StyleProp<ViewStyle>;
  /** What the field, if not its placeholder, and the buttons say to a screen reader. */
  fieldLabel?: string;
  submitLabel?: string;
  clearLabel?: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  /** Without it there is no button to clear the field. */
  onClear?: () => void;
};

const COLORS = {
  dark: { hint: '#A8A7C5', spinner: '#A875FF' },
  light: { hint: TournamentColors.textSoft, spinner: TournamentColors.accent },
};

/** A field with its button: inside it on dark pages, beside it on light ones. */
export function SearchBar({ variant = 'dark', ...props }: SearchBarProps) {
  const { placeholder, value, isSearching, submitLabel, clearLabel, onChangeText, onSubmit, onClear } = props;
  const look = looks[variant];
  const colors = COLORS[variant];

  function submit() {
    // It would cover what is found.
    Keyboard.dismiss();
    onSubmit();
  }

  return (
    <View style={[styles.bar, look.bar]}>
      <View style={[styles.field, look.field]}>
        {isSearching ? (
          <ActivityIndicator size={18} color={colors.spinner} />
        ) : (
          <Ionicons name="search" size={variant === 'dark' ? 18 : 17} color={colors.hint} />
        )}
        <AppTextInput
          accessibilityLabel={props.fieldLabel ?? placeholder}
          placeholder={placeholder}
          placeholderTextColor={colors.hint}
          returnKeyType="search"
          value={value}
          style={[styles.input, look.input]}
          onChangeText={onChangeText}
          onSubmitEditing={submit}
        />
        {onClear && value !== '' && (
          <Pressable accessibilityRole="button" accessibilityLabel={clearLabel} hitSlop={12} onPress={onClear}>
            <Ionicons name="close-circle" size={18} color={colors.hint} />
          </Pressable>
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={submitLabel}
        hitSlop={4}
        style={({ pressed }) => [styles.submit, look.submit, props.submitStyle, pressed && styles.pressed]}
        onPress={submit}
      >
        <Text style={styles.submitLabel}>{props.submitText ?? '搜索'}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center', gap: 8 },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, fontSize: 14 },
  submit: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.8 },
  submitLabel: { color: '#FFFFFF', fontSize: 14, lineHeight: 20, fontWeight: '700' },
});

const looks = {
  dark: StyleSheet.create({
    bar: {
      height: 46,
      gap: 8,
      paddingRight: 4,
      borderWidth: 1,
      borderColor: 'rgba(126, 98, 196, 0.45)',
      borderRadius: 23,
      backgroundColor: 'rgba(16, 22, 48, 0.9)',
    },
    field: { paddingLeft: 14 },
    input: { color: '#F4F0FF' },
    submit: { height: 36, paddingHorizontal: 18, borderRadius: 18, backgroundColor: '#7828F5' },
  }),
  light: StyleSheet.create({
    bar: { height: 42, gap: 10 },
    field: {
      paddingHorizontal: 14,
      borderWidth: 1,
      borderColor: TournamentColors.line,
      borderRadius: 21,
      backgroundColor: TournamentColors.surface,
    },
    input: { color: TournamentColors.text },
    submit: { width: 60, height: 42, borderRadius: 21, backgroundColor: TournamentColors.accent },
  }),
};
