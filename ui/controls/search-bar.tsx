import Ionicons from '@expo/vector-icons/Ionicons';
import { ActivityIndicator, Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { Text } from '../text';
import { AppTextInput } from './text-input';

type SearchBarProps = {
  placeholder: string;
  value: string;
  /** While what an earlier search found is still on show. */
  isSearching?: boolean;
  /** What the buttons say to a screen reader. */
  submitLabel?: string;
  clearLabel?: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  /** Without it there is no button to clear the field. */
  onClear?: () => void;
};

/** On the dark pages. */
export function SearchBar(props: SearchBarProps) {
  const { placeholder, value, isSearching, submitLabel, clearLabel, onChangeText, onSubmit, onClear } = props;

  function submit() {
    // It would cover what is found.
    Keyboard.dismiss();
    onSubmit();
  }

  return (
    <View style={styles.bar}>
      {isSearching ? (
        <ActivityIndicator size={18} color="#A875FF" />
      ) : (
        <Ionicons name="search" size={18} color="#A8A7C5" />
      )}
      <AppTextInput
        accessibilityLabel={placeholder}
        placeholder={placeholder}
        placeholderTextColor="#A8A7C5"
        returnKeyType="search"
        value={value}
        style={styles.input}
        onChangeText={onChangeText}
        onSubmitEditing={onSubmit}
      />
      {onClear && value !== '' && (
        <Pressable accessibilityRole="button" accessibilityLabel={clearLabel} hitSlop={12} onPress={onClear}>
          <Ionicons name="close-circle" size={18} color="#A8A7C5" />
        </Pressable>
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={submitLabel}
        hitSlop={4}
        style={({ pressed }) => [styles.submit, pressed && styles.pressed]}
        onPress={submit}
      >
        <Text style={styles.submitLabel}>搜索</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 14,
    paddingRight: 4,
    borderWidth: 1,
    borderColor: 'rgba(126, 98, 196, 0.45)',
    borderRadius: 23,
    backgroundColor: 'rgba(16, 22, 48, 0.9)',
  },
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, color: '#F4F0FF', fontSize: 14 },
  submit: {
    height: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 18,
    borderRadius: 18,
    backgroundColor: '#7828F5',
  },
  pressed: { opacity: 0.8 },
  submitLabel: { color: '#FFFFFF', fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
