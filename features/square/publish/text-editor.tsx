import { StyleSheet, View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { AppTextInput } from '@/ui/controls/text-input';
import { Text } from '@/ui/text';

import { toNumber } from '../readings';
import { COLORS, look } from './look';

type TextEditorProps = { text: string; disabled: boolean; onChange: (text: string) => void };

export function TextEditor({ text, disabled, onChange }: TextEditorProps) {
  const limit = toNumber(useAppConfig().tiezi_zishu);
  const isLimited = Number.isFinite(limit);
  const left = isLimited ? limit - text.length : 0;
  return (
    <>
      <View style={styles.counters}>
        <Text style={look.note}>{isLimited ? `${text.length}/${limit}字内` : ''}</Text>
        <Text style={[look.note, left < 0 && styles.over]}>{`剩余${left}`}</Text>
      </View>
      <AppTextInput
        multiline
        value={text}
        editable={!disabled}
        maxLength={isLimited ? limit : undefined}
        placeholder="说点什么 , 万一火了呢"
        placeholderTextColor={COLORS.faint}
        style={styles.input}
        onChangeText={onChange}
      />
    </>
  );
}

const styles = StyleSheet.create({
  counters: { flexDirection: 'row', justifyContent: 'space-between' },
  over: { color: COLORS.danger },
  input: {
    minHeight: 140,
    padding: 0,
    color: COLORS.text,
    fontSize: 16,
    lineHeight: 24,
    textAlignVertical: 'top',
    // The card is the field's frame; a browser would draw a second one.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
