/*
 * Draws a search field with a clear button and a submit button. It keeps no text of its own: the
 * host holds the value, gets each change through onChangeText, and uses its own copy when onSubmit
 * arrives.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { AppTextInput } from '@/ui/text-input';

type SearchBarProps = {
  value: string;
  onChangeText: (text: string) => void;
  onClear: () => void;
  onSubmit: () => void;
};

/**
 * The keyboard's search key and the button end in the same onSubmit, whose type carries no text.
 * The clear button is there only while the value is not empty, and emptying the value is left to
 * onClear.
 */
export function SearchBar({ value, onChangeText, onClear, onSubmit }: SearchBarProps) {
  return (
    <View style={styles.bar}>
      <Ionicons name="search" size={18} color="#A8A7C5" />
      <AppTextInput
        accessibilityLabel="搜索赛事回放"
        placeholder="搜索赛事回放"
        placeholderTextColor="#A8A7C5"
        returnKeyType="search"
        value={value}
        style={styles.input}
        onChangeText={onChangeText}
        onSubmitEditing={onSubmit}
      />
      {value !== '' && (
        <Pressable accessibilityRole="button" accessibilityLabel="清除回放搜索" hitSlop={12} onPress={onClear}>
          <Ionicons name="close-circle" size={18} color="#A8A7C5" />
        </Pressable>
      )}
      <Pressable
        accessibilityRole="button"
        hitSlop={4}
        style={({ pressed }) => [styles.submit, pressed && styles.pressed]}
        onPress={onSubmit}
      >
        <Text style={styles.submitLabel}>搜索</Text>
      </Pressable>
    </View>
  );
}

/**
 * Each radius is half its height, 22 of 44 and 18 of 36, which makes the ends round. The submit
 * button's hitSlop of 4 brings its touch height to 44.
 */
const styles = StyleSheet.create({
  bar: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingLeft: 14,
    paddingRight: 4,
    borderWidth: 1,
    borderColor: 'rgba(126, 98, 196, 0.4)',
    borderRadius: 22,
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
