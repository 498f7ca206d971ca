import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { uploadUserImage } from '@/core/api/upload';
import { errorText } from '@/core/errors';
import { pickPicture } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { updateTournamentTeam } from '@/features/tournaments/api';
import type { TournamentTeam } from '@/features/tournaments/records';
import { Picture } from '@/ui/media/picture';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import type { Opening } from '@/ui/overlay/use-opening';
import { Text } from '@/ui/text';

import { COLORS } from '../kit/colors';
import { Field, PressArea } from '../kit/controls';

const LONGEST_NAME = 20;
const LONGEST_INTRO = 200;

type EditDialogProps = Opening<TournamentTeam | null> & { teamId: string; onSaved: () => unknown };

export function EditDialog({ subject: team, visible, teamId, onClose, onSaved }: EditDialogProps) {
  const [name, setName] = useState(team?.team_name ?? '');
  const [intro, setIntro] = useState(team?.team_intro ?? '');
  const [logo, setLogo] = useState(team?.team_logo ?? '');
  /** The picked picture while it uploads. It is only shown: the logo changes once the service has it. */
  const [uploading, setUploading] = useState('');
  const [error, setError] = useState('');
  const [saving, runSave] = useAction();
  const [, runPick] = useAction();
  const isSaving = saving !== null;

  const pickLogo = () =>
    runPick('pick', async () => {
      const [picture] = await pickPicture({ crop: [1, 1], quality: 0.82 }).catch(() => []);
      if (!picture) return;
      setError('');
      setUploading(picture.uri);
      try {
        setLogo(await uploadUserImage(picture));
      } catch (failure) {
        setError(errorText(failure, '图片上传失败'));
      }
      setUploading('');
    });

  const save = () =>
    runSave('save', async (isHere) => {
      if (!name.trim()) return;
      setError('');
      try {
        const texts = { team_name: name.trim(), team_intro: intro.trim(), team_logo: logo.trim() };
        await updateTournamentTeam({ team_id: teamId, ...texts });
        if (!isHere()) return;
        onClose();
        onSaved();
      } catch (failure) {
        setError(errorText(failure, '战队资料更新失败，请重试'));
      }
    });

  return (
    <AppConfirmDialog
      visible={visible}
      title="编辑战队"
      message={error}
      icon={error ? 'alert-circle-outline' : 'pencil-outline'}
      iconBackgroundColor={error ? COLORS.red : undefined}
      confirmLabel={isSaving ? '保存中...' : '保存'}
      isRunning={isSaving}
      mayConfirm={uploading === ''}
      mayCancel={!isSaving}
      onCancel={onClose}
      onConfirm={save}
    >
      <View style={styles.form}>
        <Text style={styles.label}>战队名称</Text>
        <Field
          accessibilityLabel="战队名称"
          placeholder="请输入战队名称"
          maxLength={LONGEST_NAME}
          readOnly={isSaving}
          value={name}
          onChangeText={setName}
        />
        <Text style={styles.label}>战队简介</Text>
        <Field
          multiline
          accessibilityLabel="战队简介"
          placeholder="请输入战队简介或招募说明"
          maxLength={LONGEST_INTRO}
          readOnly={isSaving}
          value={intro}
          onChangeText={setIntro}
        />
        <Text style={styles.label}>战队头像</Text>
        <PressArea
          accessibilityLabel="选择战队头像"
          disabled={isSaving || uploading !== ''}
          style={styles.picker}
          onPress={pickLogo}
        >
          <Picture source={uploading || logo} standIn={<UploadHint />} style={styles.logo} />
          {uploading !== '' && <ActivityIndicator color="#FFFFFF" style={styles.veil} />}
        </PressArea>
      </View>
    </AppConfirmDialog>
  );
}

const UploadHint = () => (
  <>
    <MaterialCommunityIcons name="camera-outline" size={24} color={COLORS.accent} />
    <Text style={styles.hint}>点击上传</Text>
  </>
);

const styles = StyleSheet.create({
  form: { alignSelf: 'stretch', gap: 6 },
  label: { marginTop: 8, color: COLORS.muted, fontSize: 13, lineHeight: 18, fontWeight: '700' },
  picker: {
    width: 84,
    height: 84,
    alignSelf: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: COLORS.line,
    borderRadius: 42,
  },
  logo: { flex: 1, backgroundColor: COLORS.tint },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(3, 7, 18, 0.55)' },
  hint: { color: COLORS.accent, fontSize: 11, lineHeight: 16 },
});
