import Ionicons from '@expo/vector-icons/Ionicons';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { type Kit, Dark } from '../kits';
import { Spinner } from '../spinner';
import { AppTextInput } from './text-input';

type SearchBarProps = {
  placeholder: string;
  value: string;
  kit?: Kit;
  /** While what an earlier search found is still on show. */
  isSearching?: boolean;
  /** On the button, in place of "搜索". */
  submitText?: string;
  /** What the field, if not its placeholder, and the buttons say to a screen reader. */
  fieldLabel?: string;
  submitLabel?: string;
  clearLabel?: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  /** Without it there is no button to clear the field. */
  onClear?: () => void;
};

/** A field with its button beside it. */
export function SearchBar({ kit = Dark, ...props }: SearchBarProps) {
  const { placeholder, value, isSearching, submitLabel, clearLabel, onChangeText, onSubmit, onClear } = props;
  const { skin, Button } = kit;

  function submit() {
    // It would cover what is found.
    Keyboard.dismiss();
    onSubmit();
  }

  return (
    <View style={styles.bar}>
      <View style={[styles.field, { borderColor: skin.line, backgroundColor: skin.card }]}>
        {isSearching ? (
          <Spinner size={18} color={skin.onSoft} />
        ) : (
          <Ionicons name="search" size={18} color={skin.muted} />
        )}
        <AppTextInput
          accessibilityLabel={props.fieldLabel ?? placeholder}
          placeholder={placeholder}
          placeholderTextColor={skin.muted}
          returnKeyType="search"
          value={value}
          style={[styles.input, { color: skin.text }]}
          onChangeText={onChangeText}
          onSubmitEditing={submit}
        />
        {onClear && value !== '' && (
          <Pressable accessibilityRole="button" accessibilityLabel={clearLabel} hitSlop={12} onPress={onClear}>
            <Ionicons name="close-circle" size={18} color={skin.muted} />
          </Pressable>
        )}
      </View>
      <Button
        isSmall
        label={props.submitText ?? '搜索'}
        accessibilityLabel={submitLabel}
        style={styles.submit}
        onPress={submit}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { height: 42, flexDirection: 'row', alignItems: 'center', gap: 10 },
  field: {
    flex: 1,
    height: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 21,
  },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, fontSize: 14 },
  submit: { minWidth: 60, height: 42 },
});
