import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { uploadUserImage } from '@/core/api/upload';
import { errorText } from '@/core/errors';
import { getTournamentTeamDetail, updateTournamentTeam } from '@/features/teams/temporary-api';
import type { TournamentTeam } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { useUploads } from '@/ui/media/use-uploads';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import type { Opening } from '@/ui/overlay/use-opening';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { PLATES } from '../kit/result-dialog';
import type { Team } from './use-team';

const LONGEST_NAME = 20;
const LONGEST_INTRO = 200;

type EditDialogProps = Opening<TournamentTeam | null> & { team: Team };

export function EditDialog({ subject, visible, team, onClose }: EditDialogProps) {
  const [name, setName] = useState(subject?.team_name ?? '');
  const [intro, setIntro] = useState(subject?.team_intro ?? '');
  const [logo, setLogo] = useState(subject?.team_logo ?? '');
  /** The picked picture while it uploads. It is only shown: the logo changes once the service has it. */
  const [uploading, setUploading] = useState('');
  const [error, setError] = useState('');
  const [isPicking, upload] = useUploads((failure, text) => setError(errorText(failure, text)));
  const isSaving = team.running === 'edit';

  async function pickLogo() {
    setError('');
    await upload({
      options: { crop: [1, 1], quality: 0.82 },
      send: (picture) => {
        setUploading(picture.uri);
        return uploadUserImage(picture);
      },
      take: setLogo,
      failed: '图片上传失败',
    });
    setUploading('');
  }

  async function save() {
    if (!name.trim()) return;
    setError('');
    let texts = { team_name: name.trim(), team_intro: intro.trim(), team_logo: logo.trim() };
    const end = await team.change('edit', {
      // A save sends every field, and another device may have changed what was not touched here.
      prepare: async () => {
        const { team: latest } = await getTournamentTeamDetail({ team_id: team.teamId });
        if (!latest || !subject) return;
        texts = {
          team_name: name === subject.team_name ? latest.team_name : texts.team_name,
          team_intro: intro === subject.team_intro ? latest.team_intro : texts.team_intro,
          team_logo: logo === subject.team_logo ? latest.team_logo : texts.team_logo,
        };
      },
      send: () => updateTournamentTeam({ team_id: team.teamId, ...texts }),
      // The next opening begins with them, however long the reading takes.
      take: () => {
        team.edit(texts);
        void team.readAgain();
      },
      isSeenIn: ({ team: now }) =>
        now?.team_name === texts.team_name && now.team_intro === texts.team_intro && now.team_logo === texts.team_logo,
      failed: '战队资料更新失败，请重试',
    });
    if (!end) return;
    if (end.is === 'done') onClose();
    else setError(end.text);
  }

  return (
    <AppConfirmDialog
      visible={visible}
      title="编辑战队"
      message={error}
      icon={error ? 'alert-circle-outline' : 'pencil-outline'}
      iconBackgroundColor={error ? PLATES.red : undefined}
      confirmLabel={isSaving ? '保存中...' : '保存'}
      isRunning={isSaving}
      mayConfirm={team.running === null && uploading === ''}
      mayCancel={!isSaving}
      onCancel={onClose}
      onConfirm={save}
    >
      <View style={styles.form}>
        <Dark.Field
          label="战队名称"
          placeholder="请输入战队名称"
          maxLength={LONGEST_NAME}
          readOnly={isSaving}
          value={name}
          onChangeText={setName}
        />
        <Dark.Field
          multiline
          label="战队简介"
          placeholder="请输入战队简介或招募说明"
          maxLength={LONGEST_INTRO}
          readOnly={isSaving}
          value={intro}
          onChangeText={setIntro}
        />
        <Dark.Field label="战队头像">
          <Press
            accessibilityLabel="选择战队头像"
            disabled={isSaving || isPicking}
            style={styles.picker}
            onPress={pickLogo}
          >
            <Picture source={uploading || logo} standIn={<UploadHint />} style={styles.logo} />
            {uploading !== '' && <Spinner color="#FFFFFF" style={styles.veil} />}
          </Press>
        </Dark.Field>
      </View>
    </AppConfirmDialog>
  );
}

const UploadHint = () => (
  <>
    <MaterialCommunityIcons name="camera-outline" size={24} color={Dark.skin.onSoft} />
    <Text style={styles.hint}>点击上传</Text>
  </>
);

const styles = StyleSheet.create({
  form: { alignSelf: 'stretch', gap: 12, marginTop: 14 },
  picker: {
    width: 84,
    height: 84,
    alignSelf: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: Dark.skin.line,
    borderRadius: 42,
  },
  logo: { flex: 1, backgroundColor: Dark.skin.soft },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(3, 7, 18, 0.55)' },
  hint: { ...TEXT.caption, color: Dark.skin.onSoft },
});
