import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { type PickedFile, pickFailureText, pickPicture, preloadPicker } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { AppSwitch } from '@/ui/controls/switch';
import { Light } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { showAppToast } from '@/ui/overlay/toast';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { toastEnd } from '@/ui/page/use-deeds';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { GroupPage, leaveGroupPage } from './group-page';
import { useFounding } from './use-founding';

const LONGEST = { name: 40, intro: 500 };

const warn = (message: string) => showAppToast({ message, type: 'warning' });

export function GroupCreateScreen() {
  const [name, setName] = useState('');
  const [intro, setIntro] = useState('');
  const [autoJoin, setAutoJoin] = useState(false);
  const [avatar, setAvatar] = useState<PickedFile>();
  const [error, setError] = useState('');
  const [picking, runPick] = useAction<'pick'>();
  const title = name.trim();
  const { isRunning: isSubmitting, found } = useFounding();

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
    if (end && end.is !== 'done') setError(end.text);
    if (end?.is !== 'done' || !end.isSeen) return;
    toastEnd(end);
    leaveGroupPage();
  }

  return (
    <GroupPage title="创建群组" subtitle="创建后需经平台审核">
      <ResponsiveScreen keyboardShouldPersistTaps="handled" keyboardDismissMode="on-drag" contentStyle={styles.page}>
        <View style={styles.form}>
          <Light.Card>
            <Light.Field
              isRequired
              label="群名称"
              placeholder="给群组起个名字"
              maxLength={LONGEST.name}
              note={`${name.length}/${LONGEST.name}`}
              value={name}
              editable={!isSubmitting}
              onChangeText={setName}
            />
            <Light.Field
              multiline
              isRequired
              label="群介绍"
              placeholder="介绍一下群组主题和规则"
              maxLength={LONGEST.intro}
              note={`${intro.length}/${LONGEST.intro}`}
              value={intro}
              editable={!isSubmitting}
              onChangeText={setIntro}
            />
          </Light.Card>
          <Light.Card>
            <Light.Field isRequired label="群头像">
              <AvatarSquare
                uri={avatar?.uri}
                isPicking={picking !== null}
                disabled={isSubmitting}
                onPress={() => runPick('pick', pick)}
              />
            </Light.Field>
          </Light.Card>
          <Light.Card style={styles.switchRow}>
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
          </Light.Card>
          <Light.ErrorLine text={error} />
          <Light.Button label="提交创建" icon="account-group" busy={isSubmitting && '提交中'} onPress={submit} />
        </View>
      </ResponsiveScreen>
    </GroupPage>
  );
}

type AvatarSquareProps = { uri?: string; isPicking: boolean; disabled: boolean; onPress: () => void };

function AvatarSquare({ uri, isPicking, disabled, onPress }: AvatarSquareProps) {
  const color = uri ? '#FFFFFF' : TournamentColors.accent;
  const offer = uri ? '更换头像' : '上传头像';
  return (
    <Press disabled={disabled} style={styles.square} onPress={onPress}>
      <Picture source={uri} standIn={null} style={StyleSheet.absoluteFill} />
      <View style={[styles.overlay, !!uri && styles.shade]}>
        {isPicking ? <Spinner size={28} color={color} /> : <Ionicons name="add" size={28} color={color} />}
        <Text style={[styles.overlayText, { color }]}>{isPicking ? '读取中' : offer}</Text>
      </View>
    </Press>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: 4, paddingHorizontal: 12 },
  form: { gap: 12 },
  label: { ...TEXT.body, color: TournamentColors.text, fontWeight: '700' },
  note: { ...TEXT.note, color: TournamentColors.textMuted },
  square: {
    width: 164,
    height: 164,
    overflow: 'hidden',
    borderRadius: 16,
    backgroundColor: TournamentColors.accentWash,
  },
  overlay: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
  shade: { backgroundColor: 'rgba(21, 27, 59, 0.45)' },
  overlayText: { ...TEXT.small, fontWeight: '700' },
  switchRow: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  switchTexts: { flex: 1, gap: 2 },
});
