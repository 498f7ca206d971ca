import { useLocalSearchParams, useRouter } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';
import { KeyboardAvoidingView, StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { uploadUserImage } from '@/core/api/upload';
import { errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { pickPicture, preloadPicker } from '@/core/platform/pick-picture';
import { getParamText } from '@/core/route-param';
import { useStore } from '@/core/store';
import { getGameRecord, saveGameRecord } from '@/features/tournaments/api';
import type { TournamentGameRecord } from '@/features/tournaments/records';
import { TournamentState } from '@/features/tournaments/tournament-state';
import { goBack } from '@/shell/go-back';
import { Dark } from '@/ui/kits';
import { AppDialog } from '@/ui/overlay/dialog';
import { DarkPage } from '@/ui/page/dark-page';
import { PageState } from '@/ui/page/page-state';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { useDeeds } from '@/ui/page/use-deeds';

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
  saveOpen: { title: '结果待确认', icon: 'alert-circle-outline', iconBackgroundColor: RED },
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
  const reload = useCallback(
    () => void loader.load('first', (signal) => getGameRecord({ music_id: gameId }, { signal })),
    [gameId, loader],
  );
  useEffect(reload, [reload]);

  switch (load.is) {
    case 'loading':
      return (
        <Dark.Card>
          <PageState is="loading" kit={Dark} text="战绩加载中" />
        </Dark.Card>
      );
    case 'failed':
      return (
        <TournamentState
          icon="alert-circle-outline"
          title={errorText(load.error, '战绩加载失败')}
          actionLabel="重试"
          onActionPress={reload}
        />
      );
    case 'ready':
      return <Editor gameId={gameId} record={load.data} />;
  }
}

function Editor({ gameId, record }: { gameId: string; record: TournamentGameRecord }) {
  const router = useRouter();
  // Apart from what is edited: a reading must not take what was typed.
  const [, kept] = useLoader<TournamentGameRecord>(accountSessionGuard);
  const [, run] = useDeeds({
    get: kept.get,
    readAgain: () => kept.load('quiet', () => getGameRecord({ music_id: gameId })),
  });
  const [editor] = useState(() =>
    createRecordEditor(record, {
      pick: () => pickPicture({ crop: true, quality: 0.82 }),
      upload: uploadUserImage,
      save: (edited) =>
        run('save', {
          send: () => saveGameRecord({ music_id: gameId, ...edited }),
          isDone: () => isKept(edited, kept.get()),
          done: () => '战绩资料已保存',
          failed: '战绩保存失败，请重试',
        }),
      leave: () => goBack(router, '/events/my'),
    }),
  );
  const draft = useStore(editor);
  const { text, isSaving, notice } = draft;
  const counter = `${text.length}/${LONGEST_TEXT}`;
  const isTooLong = text.length > LONGEST_TEXT;

  return (
    <View style={styles.editor}>
      <SectionPanel title="战绩截图">
        <Screenshots draft={draft} editor={editor} />
      </SectionPanel>
      <SectionPanel title="战绩说明">
        <Dark.Field
          multiline
          accessibilityLabel="战绩说明"
          placeholder="请输入战绩说明..."
          editable={!isSaving}
          value={text}
          style={styles.input}
          note={isTooLong ? undefined : counter}
          error={isTooLong ? counter : undefined}
          onChangeText={editor.type}
        />
      </SectionPanel>
      <Dark.Button label="保存战绩" busy={isSaving} disabled={!maySave(draft)} onPress={editor.save} />
      <AppDialog
        visible={notice !== null}
        {...(notice && NOTICES[notice.kind])}
        message={notice?.message}
        actions={[{ label: '确定', variant: 'primary', onPress: editor.closeNotice }]}
        onRequestClose={editor.closeNotice}
      />
    </View>
  );
}

function isKept(edited: { record_images: string; record_text: string }, now: Load<TournamentGameRecord>) {
  return (
    now.is === 'ready' &&
    now.data.record_images.join() === edited.record_images &&
    now.data.record_text.trim() === edited.record_text.trim()
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  // Four tiles fit into a row of a common phone.
  content: { paddingHorizontal: 16 },
  editor: { gap: 12 },
  input: { minHeight: 120, maxHeight: 220 },
});
