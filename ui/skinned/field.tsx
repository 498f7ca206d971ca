import type { ComponentPropsWithRef, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppTextInput } from '../controls/text-input';
import { Text } from '../text';
import { TEXT } from '../text-sizes';
import type { Skin } from './skins';
import { createErrorLine } from './words';

type FieldProps = ComponentPropsWithRef<typeof AppTextInput> & {
  /** Above the field, and its name for a screen reader. */
  label?: string;
  /** A mark beside the label. */
  isRequired?: boolean;
  error?: string;
  /** Below, at the right: how much has been typed, or how much may be. */
  note?: string;
  /** In place of the input: whatever else takes an entry. */
  children?: ReactNode;
};

/** Also for what stands in a field's place, such as a row that opens a picker. */
export const createFieldFrame = ({ line, inset }: Skin) =>
  ({
    minHeight: 46,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderColor: line,
    borderRadius: 12,
    backgroundColor: inset,
  }) as const;

export function createField(skin: Skin) {
  const ErrorLine = createErrorLine(skin);
  const frame = createFieldFrame(skin);

  /** An entry with its label and what is wrong with it; `style` is that of the input. */
  return function Field({ label, isRequired, error, note, style, children, ...input }: FieldProps) {
    return (
      <View style={styles.field}>
        {!!label && (
          <Text style={[styles.label, { color: skin.text }]}>
            {label}
            {isRequired && <Text style={{ color: skin.danger }}> *</Text>}
          </Text>
        )}
        {children ?? (
          <AppTextInput
            accessibilityLabel={label}
            placeholderTextColor={skin.muted}
            {...input}
            style={[
              frame,
              styles.input,
              { color: skin.text },
              input.multiline && styles.lines,
              !!error && { borderColor: skin.danger },
              input.editable === false && styles.locked,
              style,
            ]}
          />
        )}
        {!!note && <Text style={[styles.note, { color: skin.muted }]}>{note}</Text>}
        <ErrorLine text={error} />
      </View>
    );
  };
}

const styles = StyleSheet.create({
  field: { gap: 6 },
  label: { ...TEXT.body, fontWeight: '700' },
  input: { fontSize: 15 },
  lines: { minHeight: 104, paddingVertical: 12, lineHeight: 22, textAlignVertical: 'top' },
  locked: { opacity: 0.6 },
  note: { ...TEXT.note, alignSelf: 'flex-end' },
});
