import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { type PickedFile, pickFailureText, pickPicture, preloadPicker } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { AppSwitch } from '@/ui/controls/switch';
import { AppTextInput } from '@/ui/controls/text-input';
import { Picture } from '@/ui/media/picture';
import { showAppToast } from '@/ui/overlay/toast';
import { LightCard } from '@/ui/page/light-card';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { toastEnd } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';
import { TournamentColors } from '@/ui/tokens';

import { ChatButton } from '../kit/chat-button';
import { GroupError, GroupPage, MainButton, leaveGroupPage } from './group-page';
import { useFounding } from './use-founding';

const warn = (message: string) => showAppToast({ message, type: 'warning' });

export function GroupCreateScreen() {
  const [name, setName] = useState('');
  const [intro, setIntro] = useState('');
  const [autoJoin, setAutoJoin] = useState(false);
  const [avatar, setAvatar] = useState<PickedFile>();
  const [error, setError] = useState('');
  const [picking, runPick] = useAction<'pick'>();
  const title = name.trim();
  const { isRunning: isSubmitting, found } = useFounding(title);

  useEffect(preloadPicker, []);

  async function pick() {
    setError('');
    try {
      const [picked] = await pickPicture({ crop: [1, 1], quality: 0.82 });
      if (picked) setAvatar(picked);
    } catch (failure) {
      setError(pickFailureText(failure, '群头像选择失败'));
    }
  }

  async function submit() {
    const description = intro.trim();
    if (!title) return warn('请输入群名称');
    if (!description) return warn('请输入群介绍');
    if (!avatar) return warn('请上传群头像');
    setError('');
    const end = await found({ title, description, avatar, autoJoin });
    if (end?.is === 'refused') setError(end.text);
    if (end?.is === 'unknown') setError(`${end.text}，申请可能已经提交，请核对后再试`);
    if (end?.is !== 'done' || !end.isSeen) return;
    toastEnd(end);
    leaveGroupPage();
  }

  return (
    <GroupPage title="创建群组" subtitle="创建后需经平台审核">
      <ResponsiveScreen keyboardShouldPersistTaps="handled" keyboardDismissMode="on-drag" contentStyle={styles.page}>
        <View style={styles.form}>
          <LightCard style={styles.card}>
            <Field
              label="群名称"
              placeholder="给群组起个名字"
              maxLength={40}
              value={name}
              editable={!isSubmitting}
              onChangeText={setName}
            />
            <Field
              multiline
              label="群介绍"
              placeholder="介绍一下群组主题和规则"
              maxLength={500}
              value={intro}
              editable={!isSubmitting}
              onChangeText={setIntro}
            />
          </LightCard>
          <LightCard style={styles.card}>
            <RequiredLabel text="群头像" />
            <AvatarSquare
              uri={avatar?.uri}
              isPicking={picking !== null}
              disabled={isSubmitting}
              onPress={() => runPick('pick', pick)}
            />
          </LightCard>
          <LightCard style={styles.switchRow}>
            <View style={styles.switchTexts}>
              <Text style={styles.label}>自动入群</Text>
              <Text style={styles.note}>关闭后，新成员需要群主审核</Text>
            </View>
            <AppSwitch
              accessibilityLabel="自动入群"
              value={autoJoin}
              disabled={isSubmitting}
              trackColor={{ false: '#D5D9E8', true: TournamentColors.accent }}
              onValueChange={setAutoJoin}
            />
          </LightCard>
          <GroupError text={error} />
          <MainButton label="提交创建" icon="people" busyLabel="提交中" isBusy={isSubmitting} onPress={submit} />
        </View>
      </ResponsiveScreen>
    </GroupPage>
  );
}

const RequiredLabel = ({ text }: { text: string }) => (
  <Text style={styles.label}>
    {text}
    <Text style={styles.required}> *</Text>
  </Text>
);

type FieldProps = {
  label: string;
  placeholder: string;
  value: string;
  maxLength: number;
  multiline?: boolean;
  editable: boolean;
  onChangeText: (text: string) => void;
};

function Field({ label, ...input }: FieldProps) {
  return (
    <View style={styles.field}>
      <View style={styles.fieldHead}>
        <RequiredLabel text={label} />
        <Text style={styles.note}>
          {input.value.length}/{input.maxLength}
        </Text>
      </View>
      <AppTextInput
        {...input}
        accessibilityLabel={label}
        placeholderTextColor={TournamentColors.textSoft}
        style={[styles.input, input.multiline && styles.lines]}
      />
    </View>
  );
}

type AvatarSquareProps = { uri?: string; isPicking: boolean; disabled: boolean; onPress: () => void };

function AvatarSquare({ uri, isPicking, disabled, onPress }: AvatarSquareProps) {
  const color = uri ? '#FFFFFF' : TournamentColors.accent;
  const offer = uri ? '更换头像' : '上传头像';
  return (
    <ChatButton disabled={disabled} style={styles.square} onPress={onPress}>
      <Picture source={uri} standIn={null} style={StyleSheet.absoluteFill} />
      <View style={[styles.overlay, !!uri && styles.shade]}>
        {isPicking ? <ActivityIndicator size={28} color={color} /> : <Ionicons name="add" size={28} color={color} />}
        <Text style={[styles.overlayText, { color }]}>{isPicking ? '读取中' : offer}</Text>
      </View>
    </ChatButton>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 4, paddingHorizontal: 12 },
  form: { gap: 12 },
  card: { gap: 12 },
  field: { gap: 8 },
  fieldHead: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  label: { color: TournamentColors.text, fontSize: 15, lineHeight: 21, fontWeight: '800' },
  required: { color: TournamentColors.danger },
  note: { color: TournamentColors.textMuted, fontSize: 12, lineHeight: 18 },
  input: {
    paddingHorizontal: 12,
    paddingVertical: 12,
    borderRadius: 12,
    color: TournamentColors.text,
    backgroundColor: TournamentColors.surfaceMuted,
    fontSize: 15,
    lineHeight: 21,
  },
  lines: { height: 108, textAlignVertical: 'top' },
  square: {
    width: 164,
    height: 164,
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: TournamentColors.accentWash,
  },
  overlay: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
  shade: { backgroundColor: 'rgba(21, 27, 59, 0.45)' },
  overlayText: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  switchRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  switchTexts: { flex: 1, gap: 2 },
});
