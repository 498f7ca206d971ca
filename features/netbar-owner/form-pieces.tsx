import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, type TextInputProps, View } from 'react-native';

import { panelStyles } from '@/features/home-netbar/panel-styles';
import { AppTextInput } from '@/ui/controls/text-input';
import type { IoniconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

export const FORM_ERROR_COLOR = '#B62A46';

/** Nothing where there is no text. */
export function FieldError({ text }: { text?: string }) {
  return text ? (
    <Text accessibilityRole="alert" style={styles.error}>
      {text}
    </Text>
  ) : null;
}

export function FormInput({ style, ...input }: TextInputProps) {
  return (
    <AppTextInput
      placeholderTextColor={TournamentColors.textSoft}
      {...input}
      style={[panelStyles.field, input.multiline && styles.lines, input.editable === false && styles.locked, style]}
    />
  );
}

type FormFieldProps = TextInputProps & { label: string; icon?: IoniconName; error?: string };

export function FormField({ label, icon, error, ...input }: FormFieldProps) {
  return (
    <View style={formStyles.field}>
      <View style={panelStyles.row}>
        {icon && <Ionicons name={icon} size={16} color={HOME_COLORS.primary} />}
        <Text style={formStyles.label}>{label}</Text>
      </View>
      <FormInput accessibilityLabel={label} {...input} />
      <FieldError text={error} />
    </View>
  );
}

type FormButtonProps = {
  icon: IoniconName;
  label: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  onPress: () => void;
};

/** Adds something to a form: a tag, a picture, a paper. */
export function FormButton({ icon, label, accessibilityLabel = label, disabled, onPress }: FormButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      style={({ pressed }) => [styles.button, (pressed || disabled) && formStyles.dimmed]}
      onPress={() => onPress()}
    >
      <Ionicons name={icon} size={18} color={HOME_COLORS.primary} />
      <Text style={styles.buttonLabel}>{label}</Text>
    </Pressable>
  );
}

export const formStyles = StyleSheet.create({
  field: { gap: 8 },
  label: { color: HOME_COLORS.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  /** Of a place that waits for a picture. */
  blank: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#CDBDF2',
    backgroundColor: '#F8F5FF',
  },
  dimmed: { opacity: 0.5 },
});

const styles = StyleSheet.create({
  error: { color: FORM_ERROR_COLOR, fontSize: 13, lineHeight: 19 },
  lines: { minHeight: 104, paddingVertical: 10, lineHeight: 21, textAlignVertical: 'top' },
  locked: { color: HOME_COLORS.secondary },
  button: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    paddingHorizontal: 14,
    borderRadius: 12,
    backgroundColor: '#EFE8FF',
  },
  buttonLabel: { color: HOME_COLORS.primary, fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
