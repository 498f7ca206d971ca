import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { panelStyles } from '@/features/home-netbar/panel-styles';
import {
  NETBAR_PROFILE_LIMITS,
  NETBAR_TAG_SUGGESTIONS,
  normalizeNetbarTags,
} from '@/features/home-netbar/venue-profile';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { FieldError, FormButton, FormInput, formStyles } from './form-pieces';

type NetbarTagEditorProps = {
  value?: readonly string[];
  onChange: (tags: string[]) => void;
  disabled?: boolean;
  error?: string;
};

export function NetbarTagEditor({ value = [], onChange, disabled = false, error }: NetbarTagEditorProps) {
  const [typed, setTyped] = useState('');

  function addTag(text = typed) {
    if (disabled) return;
    const tag = text.trim();
    if (!tag) return showAppToast({ type: 'error', message: '请先输入标签内容' });
    if (value.includes(tag)) return showAppToast({ type: 'info', message: '该标签已添加' });
    try {
      onChange(normalizeNetbarTags([...value, tag]));
      setTyped('');
    } catch (refusal) {
      toastFailure(refusal, '门店标签格式不正确');
    }
  }

  // Not through the rule: removing is the way out of a stored tag that it refuses.
  const removeTag = (tag: string) => onChange(value.filter((kept) => kept !== tag));

  return (
    <View style={panelStyles.stack}>
      <View style={panelStyles.row}>
        <Text style={[formStyles.label, panelStyles.grow]}>
          门店标签 <Text style={styles.optional}>选填</Text>
        </Text>
        <Text style={panelStyles.note}>{`${value.length}/${NETBAR_PROFILE_LIMITS.tagCount}`}</Text>
      </View>

      {value.length > 0 && (
        <View style={formStyles.wrap}>
          {value.map((tag, index) => (
            <View key={`${index}:${tag}`} style={[styles.chip, styles.chosen]}>
              <Text style={[styles.tag, styles.chosenTag]}>{tag}</Text>
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={`删除标签${tag}`}
                disabled={disabled}
                hitSlop={6}
                style={disabled && formStyles.dimmed}
                onPress={() => removeTag(tag)}
              >
                <Ionicons name="close" size={18} color={HOME_COLORS.primary} />
              </Pressable>
            </View>
          ))}
        </View>
      )}

      <View style={panelStyles.row}>
        <FormInput
          accessibilityLabel="新增门店标签"
          placeholder="输入标签后点添加"
          returnKeyType="done"
          maxLength={NETBAR_PROFILE_LIMITS.tagLength}
          editable={!disabled}
          value={typed}
          style={styles.input}
          onChangeText={setTyped}
          onSubmitEditing={() => addTag()}
        />
        <FormButton icon="add" label="添加" accessibilityLabel="添加门店标签" disabled={disabled} onPress={addTag} />
      </View>
      <Text style={panelStyles.note}>按实际情况选择，也可自定义。最多8个，每个不超过20字。</Text>

      <View style={formStyles.wrap}>
        {NETBAR_TAG_SUGGESTIONS.map((tag) => {
          const isChosen = value.includes(tag);
          return (
            <Pressable
              key={tag}
              accessibilityRole="button"
              accessibilityLabel={`添加建议标签${tag}`}
              disabled={disabled || isChosen}
              style={[styles.chip, isChosen && styles.chosen, disabled && formStyles.dimmed]}
              onPress={() => addTag(tag)}
            >
              <Text style={[styles.tag, isChosen && styles.chosenTag]}>{`${isChosen ? '✓' : '+'} ${tag}`}</Text>
            </Pressable>
          );
        })}
      </View>
      <FieldError text={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  optional: { color: HOME_COLORS.secondary, fontSize: 12, fontWeight: '400' },
  input: { flex: 1, minWidth: 0 },
  chip: {
    maxWidth: '100%',
    minHeight: 34,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 12,
    borderRadius: 17,
    backgroundColor: '#F1F2F9',
  },
  chosen: { backgroundColor: '#F1EAFF' },
  tag: { flexShrink: 1, color: HOME_COLORS.secondary, fontSize: 13, lineHeight: 18 },
  chosenTag: { color: HOME_COLORS.primary, fontWeight: '600' },
});
