import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useState } from 'react';
import { ActivityIndicator, KeyboardAvoidingView, StyleSheet, View } from 'react-native';

import { uploadUserImage } from '@/core/api/upload';
import { errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { pickPicture, preloadPicker } from '@/core/platform/pick-picture';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { getGameRecord, saveGameRecord } from '@/features/tournaments/api';
import type { TournamentGameRecord } from '@/features/tournaments/records';
import { TournamentState } from '@/features/tournaments/tournament-state';
import { goBack } from '@/shell/go-back';
import { AppTextInput } from '@/ui/controls/text-input';
import { Dark } from '@/ui/kits';
import { AppDialog } from '@/ui/overlay/dialog';
import { DarkPage } from '@/ui/page/dark-page';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';

import { COLORS, FRAME } from '../colors';
import { SubpageHeader } from '../list-pieces';
import { SectionPanel } from '../section-panel';
import { LONGEST_TEXT, createRecordEditor, maySave } from './editor';
import { Screenshots } from './screenshots';

const RED = '#DC2626';

const NOTICES = {
  noPicker: { title: '提示', icon: 'alert-circle-outline', iconBackgroundColor: '#7C3AED' },
  pickFailed: { title: '提示', icon: 'alert-circle-outline', iconBackgroundColor: RED },
  uploadFailed: { title: '上传失败', icon: 'close', iconBackgroundColor: RED },
  saveFailed: { title: '保存失败', icon: 'close', iconBackgroundColor: RED },
  saved: { title: '保存成功', icon: 'check', iconBackgroundColor: '#16A34A' },
} as const;

export function GameRecordScreen() {
  const params = useLocalSearchParams();
  const gameId = getParamText(params.music_id);
  useEffect(preloadPicker, []);
  return (
    <DarkPage>
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
        <SubpageHeader title={getParamText(params.gameTitle) || '游戏'} />
        <ResponsiveScreen keyboardShouldPersistTaps="handled" contentStyle={styles.content}>
          <GameRecord key={gameId} gameId={gameId} />
        </ResponsiveScreen>
      </KeyboardAvoidingView>
    </DarkPage>
  );
}

function GameRecord({ gameId }: { gameId: string }) {
  const [load, loader] = useLoader<TournamentGameRecord>();
  useEffect(() => {
    const loadRecord = (signal: AbortSignal) => getGameRecord({ music_id: gameId }, { signal });
    void loader.load('first', loadRecord);
  }, [gameId, loader]);

  switch (load.is) {
    case 'loading':
      return (
        <View style={styles.loading}>
          <ActivityIndicator size="large" color={COLORS.accent} />
          <Text style={styles.loadingText}>战绩加载中</Text>
        </View>
      );
    case 'failed':
      return <TournamentState icon="alert-circle-outline" title={errorText(load.error, '战绩加载失败')} />;
    case 'ready':
      return <Editor gameId={gameId} record={load.data} />;
  }
}

function Editor({ gameId, record }: { gameId: string; record: TournamentGameRecord }) {
  const router = useRouter();
  const [editor] = useState(() =>
    createRecordEditor(record, {
      pick: () => pickPicture({ crop: true, quality: 0.82 }),
      upload: uploadUserImage,
      save: (edited) => saveGameRecord({ music_id: gameId, ...edited }),
      leave: () => goBack(router, '/events/my'),
    }),
  );
  const draft = useStore(editor);
  const { text, isSaving, notice } = draft;
  const canSave = maySave(draft);

  return (
    <View style={styles.editor}>
      <SectionPanel title="战绩截图">
        <Screenshots draft={draft} editor={editor} />
      </SectionPanel>
      <SectionPanel title="战绩说明">
        <AppTextInput
          multiline
          accessibilityLabel="战绩说明"
          placeholder="请输入战绩说明..."
          placeholderTextColor={COLORS.faint}
          readOnly={isSaving}
          value={text}
          style={styles.input}
          onChangeText={editor.type}
        />
        <Text style={[styles.counter, text.length > LONGEST_TEXT && styles.tooLong]}>
          {`${text.length}/${LONGEST_TEXT}`}
        </Text>
      </SectionPanel>
      <Dark.Button label="保存战绩" busy={isSaving} disabled={!canSave} onPress={editor.save} />
      <AppDialog
        {...(notice && { ...NOTICES[notice.kind], message: notice.message })}
        visible={notice !== null}
        actions={[{ label: '确定', variant: 'primary', onPress: editor.closeNotice }]}
        onRequestClose={editor.closeNotice}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  // Four tiles fit into a row of a common phone.
  content: { paddingHorizontal: 16 },
  loading: { ...FRAME, alignItems: 'center', gap: 12, padding: 32 },
  loadingText: { color: COLORS.muted, fontSize: 13, lineHeight: 19 },
  editor: { gap: 12 },
  input: {
    minHeight: 120,
    maxHeight: 220,
    padding: 12,
    borderRadius: 12,
    backgroundColor: COLORS.card,
    color: COLORS.text,
    fontSize: 15,
    lineHeight: 22,
    textAlignVertical: 'top',
  },
  counter: { color: COLORS.faint, fontSize: 12, lineHeight: 16, textAlign: 'right' },
  tooLong: { color: COLORS.danger },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.4 },
});
