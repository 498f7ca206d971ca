import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { Form, formStyles } from './form-pieces';
import { NETBAR_PROFILE_LIMITS, NETBAR_TAG_SUGGESTIONS, normalizeNetbarTags } from './venue-profile';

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
    <View style={formStyles.field}>
      <View style={look.row}>
        <Text style={[look.label, look.grow]}>
          门店标签 <Text style={styles.optional}>选填</Text>
        </Text>
        <Text style={look.note}>{`${value.length}/${NETBAR_PROFILE_LIMITS.tagCount}`}</Text>
      </View>

      {value.length > 0 && (
        <View style={formStyles.wrap}>
          {value.map((tag, index) => (
            <View key={`${index}:${tag}`} style={[styles.chip, styles.chosen]}>
              <Text style={[styles.tag, styles.chosenTag]}>{tag}</Text>
              <Press
                accessibilityLabel={`删除标签${tag}`}
                disabled={disabled}
                hitSlop={6}
                onPress={() => removeTag(tag)}
              >
                <Ionicons name="close" size={18} color={HOME_COLORS.primary} />
              </Press>
            </View>
          ))}
        </View>
      )}

      <View style={look.row}>
        <View style={look.grow}>
          <Form.Field
            accessibilityLabel="新增门店标签"
            placeholder="输入标签后点添加"
            returnKeyType="done"
            maxLength={NETBAR_PROFILE_LIMITS.tagLength}
            editable={!disabled}
            value={typed}
            onChangeText={setTyped}
            onSubmitEditing={() => addTag()}
          />
        </View>
        <Form.Button
          look="soft"
          icon="plus"
          label="添加"
          accessibilityLabel="添加门店标签"
          disabled={disabled}
          onPress={() => addTag()}
        />
      </View>
      <Text style={look.note}>按实际情况选择，也可自定义。最多8个，每个不超过20字。</Text>

      <View style={formStyles.wrap}>
        {NETBAR_TAG_SUGGESTIONS.map((tag) => {
          const isChosen = value.includes(tag);
          return (
            <Pressable
              key={tag}
              accessibilityRole="button"
              accessibilityLabel={`添加建议标签${tag}`}
              disabled={disabled || isChosen}
              // A chosen one is disabled too, and yet highlighted.
              style={[styles.chip, isChosen && styles.chosen, disabled && styles.locked]}
              onPress={() => addTag(tag)}
            >
              <Text style={[styles.tag, isChosen && styles.chosenTag]}>{`${isChosen ? '✓' : '+'} ${tag}`}</Text>
            </Pressable>
          );
        })}
      </View>
      <Form.ErrorLine text={error} />
    </View>
  );
}

const styles = StyleSheet.create({
  optional: { color: HOME_COLORS.secondary, fontSize: 12, fontWeight: '400' },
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
  locked: { opacity: 0.5 },
  chosen: { backgroundColor: '#F1EAFF' },
  tag: { ...TEXT.small, flexShrink: 1, color: HOME_COLORS.secondary },
  chosenTag: { color: HOME_COLORS.primary, fontWeight: '600' },
});
