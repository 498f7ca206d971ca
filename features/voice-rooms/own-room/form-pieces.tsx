import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import type { ComponentProps, ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { MaterialIconName } from '@/ui/icon-names';
import { DarkPage } from '@/ui/page/dark-page';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { createKit } from '@/ui/skinned/create-kit';
import { Press } from '@/ui/skinned/press';
import { DARK } from '@/ui/skinned/skins';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { TitleBar } from '../lobby/title-bar';
import type { RoomForm } from './use-room-form';

/** The dark pages, with the one button that is a gradient. */
export const Form = createKit({ ...DARK, main: ['#7B45FF', '#E85BC4'] });

const LONGEST_NAME = 20;
const LONGEST_NOTICE = 300;

export function FormPage({ children, ...titles }: { children: ReactNode } & ComponentProps<typeof TitleBar>) {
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

type TextFieldsProps = {
  form: RoomForm;
  placeholders: { name: string; notice: string };
  isRequired?: boolean;
  isLocked?: boolean;
};

export function TextFields({ form, placeholders, isRequired, isLocked }: TextFieldsProps) {
  const shared = { isRequired, editable: !isLocked && !form.isSubmitting };
  return (
    <>
      <Form.Field
        {...shared}
        label="房间名称"
        placeholder={placeholders.name}
        maxLength={LONGEST_NAME}
        note={`${form.name.length}/${LONGEST_NAME}`}
        value={form.name}
        onChangeText={form.setName}
      />
      <Form.Field
        {...shared}
        multiline
        label="房间公告"
        placeholder={placeholders.notice}
        maxLength={LONGEST_NOTICE}
        note={`${form.notice.length}/${LONGEST_NOTICE}`}
        value={form.notice}
        onChangeText={form.setNotice}
      />
    </>
  );
}

type CoverTileProps = {
  source?: string;
  icon: MaterialIconName;
  label: string;
  isBusy?: boolean;
  disabled: boolean;
  onPress: () => void;
};

export const CoverTile = ({ source, icon, label, isBusy, disabled, onPress }: CoverTileProps) => (
  <Press accessibilityLabel={label} disabled={disabled} style={styles.tile} onPress={onPress}>
    {!!source && <Image accessibilityLabel="" source={source} contentFit="cover" style={StyleSheet.absoluteFill} />}
    <View style={styles.overlay}>
      {isBusy ? <Form.Wait /> : <MaterialCommunityIcons name={icon} size={28} color={Form.skin.onMain} />}
      <Text style={styles.tileLabel}>{label}</Text>
    </View>
  </Press>
);

export const Note = ({ text }: { text: string }) => (
  <View style={styles.note}>
    <MaterialCommunityIcons name="information-outline" size={14} color={Form.skin.muted} />
    <Text style={styles.noteText}>{text}</Text>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 12 },
  tile: {
    width: 164,
    height: 164,
    overflow: 'hidden',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Form.skin.onSoft,
    borderRadius: 14,
  },
  overlay: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    backgroundColor: 'rgba(5, 10, 24, 0.58)',
  },
  tileLabel: { ...TEXT.small, color: Form.skin.onMain, fontWeight: '700' },
  note: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5 },
  noteText: { ...TEXT.note, color: Form.skin.muted },
});
