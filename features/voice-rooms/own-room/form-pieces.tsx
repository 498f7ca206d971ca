import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentProps, ReactNode } from 'react';
import { ActivityIndicator, KeyboardAvoidingView, Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppTextInput } from '@/ui/controls/text-input';
import type { MaterialIconName } from '@/ui/icon-names';
import { DarkPage } from '@/ui/page/dark-page';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';

import { TitleBar } from '../title-bar';
import type { RoomForm } from './use-room-form';

type Children = { children: ReactNode };

export const FORM_COLORS = { text: '#F4F0FF', muted: '#8F8AB8', accent: '#C9A8FF', alert: '#FF8FA6' };

/** Of whatever takes an entry. */
export const FIELD_BOX = {
  minHeight: 46,
  flexDirection: 'row',
  alignItems: 'center',
  gap: 8,
  paddingHorizontal: 12,
  borderWidth: 1,
  borderColor: 'rgba(168, 117, 255, 0.24)',
  borderRadius: 12,
  backgroundColor: 'rgba(5, 10, 24, 0.5)',
} as const;

const LONGEST_NAME = 20;
const LONGEST_NOTICE = 300;

export function FormPage({ children, ...titles }: Children & ComponentProps<typeof TitleBar>) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <DarkPage>
      <KeyboardAvoidingView behavior="padding" style={[styles.page, { paddingTop: top }]}>
        <ResponsiveScreen
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          contentStyle={{ paddingTop: 0, paddingBottom: bottom + 24 }}
        >
          <View style={styles.column}>
            <TitleBar {...titles} />
            {children}
          </View>
        </ResponsiveScreen>
      </KeyboardAvoidingView>
    </DarkPage>
  );
}

export const FormCard = ({ children }: Children) => <View style={styles.card}>{children}</View>;

export const Field = ({ label, isMarked, children }: Children & { label: string; isMarked?: boolean }) => (
  <View style={styles.field}>
    <Text style={styles.label}>
      {label}
      {isMarked && <Text style={styles.mark}> *</Text>}
    </Text>
    {children}
  </View>
);

type TextFieldsProps = {
  form: RoomForm;
  placeholders: { name: string; notice: string };
  isMarked?: boolean;
  isLocked?: boolean;
};

export function TextFields({ form, placeholders, isMarked, isLocked }: TextFieldsProps) {
  const shared = { isMarked, editable: !isLocked && !form.isSubmitting };
  return (
    <>
      <CountedField
        {...shared}
        label="房间名称"
        placeholder={placeholders.name}
        maxLength={LONGEST_NAME}
        value={form.name}
        onChangeText={form.setName}
      />
      <CountedField
        {...shared}
        multiline
        label="房间公告"
        placeholder={placeholders.notice}
        maxLength={LONGEST_NOTICE}
        value={form.notice}
        onChangeText={form.setNotice}
      />
    </>
  );
}

type CountedFieldProps = ComponentProps<typeof AppTextInput> & { label: string; value: string; isMarked?: boolean };

const CountedField = ({ label, isMarked, ...input }: CountedFieldProps) => (
  <Field label={label} isMarked={isMarked}>
    <View style={[FIELD_BOX, input.multiline && styles.tallBox, !input.editable && styles.dimmed]}>
      <AppTextInput
        {...input}
        accessibilityLabel={label}
        placeholderTextColor={FORM_COLORS.muted}
        style={[styles.input, input.multiline ? styles.lines : styles.line]}
      />
      <Text style={styles.counter}>{`${input.value.length}/${input.maxLength}`}</Text>
    </View>
  </Field>
);

type CoverTileProps = {
  source?: string;
  icon: MaterialIconName;
  label: string;
  isBusy?: boolean;
  disabled: boolean;
  onPress: () => void;
};

export const CoverTile = ({ source, icon, label, isBusy, disabled, onPress }: CoverTileProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    disabled={disabled}
    style={({ pressed }) => [styles.tile, pressed && styles.dimmed]}
    onPress={onPress}
  >
    {!!source && <Image accessibilityLabel="" source={source} contentFit="cover" style={StyleSheet.absoluteFill} />}
    <View style={styles.overlay}>
      {isBusy ? (
        <ActivityIndicator color="#FFFFFF" />
      ) : (
        <MaterialCommunityIcons name={icon} size={28} color="#FFFFFF" />
      )}
      <Text style={styles.onColor}>{label}</Text>
    </View>
  </Pressable>
);

export const ErrorLine = ({ text }: { text: string | null }) =>
  text ? (
    <Text accessibilityRole="alert" style={styles.error}>
      {text}
    </Text>
  ) : null;

type SubmitButtonProps = {
  label: string;
  icon?: MaterialIconName;
  /** Beside the spinner; without it the spinner stands alone. */
  busyLabel?: string;
  isBusy: boolean;
  disabled: boolean;
  onPress: () => void;
};

export function SubmitButton({ label, icon, busyLabel, isBusy, disabled, onPress }: SubmitButtonProps) {
  const text = isBusy ? busyLabel : label;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text ?? label}
      aria-busy={isBusy}
      disabled={disabled || isBusy}
      style={({ pressed }) => (pressed || disabled || isBusy) && styles.dimmed}
      onPress={onPress}
    >
      <LinearGradient colors={['#7B45FF', '#E85BC4']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.submit}>
        {isBusy && <ActivityIndicator size="small" color="#FFFFFF" />}
        {!isBusy && icon && <MaterialCommunityIcons name={icon} size={18} color="#FFFFFF" />}
        {!!text && <Text style={[styles.onColor, styles.submitLabel]}>{text}</Text>}
      </LinearGradient>
    </Pressable>
  );
}

export const Note = ({ text }: { text: string }) => (
  <View style={styles.note}>
    <MaterialCommunityIcons name="information-outline" size={14} color={FORM_COLORS.muted} />
    <Text style={styles.noteText}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 12 },
  card: { gap: 16, padding: 14, borderRadius: 16, backgroundColor: 'rgba(126, 110, 220, 0.13)' },
  field: { gap: 8 },
  label: { color: FORM_COLORS.text, fontSize: 14, lineHeight: 20, fontWeight: '800' },
  mark: { color: '#FF7AC8' },
  tallBox: { flexDirection: 'column', alignItems: 'flex-end', gap: 2, paddingVertical: 10 },
  input: { padding: 0, color: FORM_COLORS.text, fontSize: 14 },
  line: { flex: 1, minWidth: 0, height: 44 },
  lines: { width: '100%', height: 84, lineHeight: 21, textAlignVertical: 'top' },
  counter: { color: FORM_COLORS.muted, fontSize: 12, lineHeight: 16 },
  dimmed: { opacity: 0.6 },
  tile: {
    width: 164,
    height: 164,
    overflow: 'hidden',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(201, 168, 255, 0.6)',
    borderRadius: 14,
  },
  overlay: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    backgroundColor: 'rgba(5, 10, 24, 0.58)',
  },
  onColor: { color: '#FFFFFF', fontSize: 13, lineHeight: 20, fontWeight: '700' },
  error: { color: FORM_COLORS.alert, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  submit: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 24,
  },
  submitLabel: { fontSize: 16 },
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  noteText: { color: FORM_COLORS.muted, fontSize: 12, lineHeight: 18 },
});
