import { StyleSheet, View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { Text } from '@/ui/text';

import { GrowingInput } from '../pieces/growing-input';
import { toNumber } from '../readings';
import { look, skin } from './look';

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
      <GrowingInput
        value={text}
        editable={!disabled}
        maxLength={isLimited ? limit : undefined}
        placeholder="说点什么 , 万一火了呢"
        placeholderTextColor={skin.muted}
        style={styles.well}
        textStyle={styles.typed}
        onChangeText={onChange}
      />
    </>
  );
}

const styles = StyleSheet.create({
  counters: { flexDirection: 'row', justifyContent: 'space-between' },
  over: { color: skin.danger },
  well: { minHeight: 140 },
  typed: { padding: 0, fontSize: 16, lineHeight: 24, color: skin.text, textAlignVertical: 'top' },
});
