import { router, useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Keyboard, KeyboardAvoidingView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getSessionToken } from '@/core/account/session';
import { useAppConfig } from '@/core/api/app-config';
import { errorText } from '@/core/errors';
import { useStore } from '@/core/store';
import { useAction } from '@/core/use-action';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { showAppToast } from '@/ui/overlay/toast';
import { DarkPage } from '@/ui/page/dark-page';
import { openRoute } from '@/ui/page/open-route';
import { PAGE_MAX_CONTENT_WIDTH, PAGE_NARROW_HORIZONTAL_INSET } from '@/ui/page/page-metrics';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';

import { getSquareTopItems } from '../api';
import type { SquareTopItem } from '../records';
import { Button, ErrorLine, FilledButton, GlyphButton } from './controls';
import type { Draft } from './draft';
import { type PublishForm, openPublishForm } from './form';
import { COLORS, look } from './look';
import { PublishImageGrid } from './media/image-grid';
import { getVideoLimits } from './media/rules';
import { usePickers } from './media/use-pickers';
import { useRecording } from './media/use-recording';
import { SettingsBox } from './settings-box';
import { ToolSheet } from './sheets/tool-sheet';
import { SquareTopItemSelector } from './sheets/top-item-selector';
import { TopicSheet } from './sheets/topic-sheet';
import { VideoSourceSheet } from './sheets/video-source-sheet';
import { VisibilitySheet } from './sheets/visibility-sheet';
import { TextEditor } from './text-editor';
import { PollSummary, ToolRow } from './tool-row';
import type { PublishToolKind } from './tools';
import { useRights } from './use-rights';
import { VideoBox } from './video-box';

type Sheet =
  | { is: 'topics' | 'visibility' | 'video' }
  | { is: 'tool'; kind: PublishToolKind }
  | { is: 'top items'; items: SquareTopItem[] };

const leave = () => router.replace('/square');

export function PublishScreen() {
  const [form, setForm] = useState<PublishForm>();
  useEffect(() => void openPublishForm().then(setForm), []);
  return <DarkPage>{form && <Editor form={form} />}</DarkPage>;
}

function Editor({ form }: { form: PublishForm }) {
  const { draft, error, isSubmitting, isUploadingVideo, isAskingToRepeat, hasGoneToVerify } = useStore(form);
  const { permissions, isVip, ...rights } = useRights();
  const limits = getVideoLimits(permissions?.up_size, useAppConfig().vocd_add_time, isVip);
  const { addImages, pickVideo, isProcessingVideo } = usePickers(form, limits, permissions !== null);
  const recording = useRecording(form);
  const [sheet, setSheet] = useState<Sheet | null>(null);
  const [topItemLoad, runTopItemLoad] = useAction();
  const isSeen = useIsSeen();
  const { top } = useSafeAreaInsets();

  // Under many pictures the error line lies out of sight.
  const page = useRef<ScrollViewInstance>(null);
  useEffect(() => {
    if (error && !isSubmitting) page.current?.scrollToEnd();
  }, [error, isSubmitting]);

  const closeSheet = () => setSheet(null);

  function choose(fields: Partial<Draft>) {
    form.edit(fields);
    closeSheet();
  }

  async function submit(isRepeatWanted: boolean) {
    if (recording.isRecording) return showAppToast({ message: '录音正在进行中，请先停止录音后再发布', type: 'error' });
    recording.discard();
    Keyboard.dismiss();
    const isPublished = await form.submit({ balance: permissions?.money, isRepeatWanted });
    if (isPublished && isSeen.current) leave();
    // Whoever has left sees no error line, and would take the post for published.
    if (!isPublished && !isSeen.current) showAppToast({ message: form.get().error, type: 'error' });
  }

  function close() {
    recording.discard();
    form.edit({ clip: null });
    leave();
  }

  function offerVideo() {
    if (draft.clip || recording.isRecording) return form.setError('请先删除语音哦');
    recording.discard();
    setSheet({ is: 'video' });
  }

  const offerTopItems = () =>
    runTopItemLoad('load', async () => {
      form.setError('');
      try {
        const token = await getSessionToken();
        if (!token) return showGlobalLoginPrompt('/publish');
        const items = await getSquareTopItems({ token });
        // Whoever has gone on to something else is not interrupted.
        if (isSeen.current && !form.get().isSubmitting) setSheet((open) => open ?? { is: 'top items', items });
      } catch (failure) {
        form.setError(errorText(failure, '置顶道具加载失败'));
      }
    });

  function verify() {
    form.goToVerify();
    openRoute('/me/verification');
  }

  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={top} style={styles.page}>
      <View style={[look.row, styles.header]}>
        <GlyphButton icon="close" size={38} accessibilityLabel="关闭发布" onPress={close} />
        <Text accessibilityRole="header" style={styles.title}>
          想说点什么
        </Text>
        <FilledButton
          label="发布"
          accessibilityLabel="发布动态"
          isBusy={isSubmitting}
          disabled={isSubmitting || isProcessingVideo}
          onPress={() => submit(false)}
        />
      </View>

      <ResponsiveScreen scrollRef={page} keyboardShouldPersistTaps="handled">
        <View style={styles.body}>
          <View style={[look.card, styles.editor]}>
            <TextEditor text={draft.text} disabled={isSubmitting} onChange={(text) => form.edit({ text })} />
            <PublishImageGrid
              images={draft.images}
              disabled={isSubmitting}
              onRemove={(position) => form.edit({ images: draft.images.filter((_, at) => at !== position) })}
            />
            <VideoBox
              video={draft.video}
              isProcessing={isProcessingVideo}
              isUploading={isUploadingVideo}
              disabled={isSubmitting}
              onRemove={() => form.edit({ video: null })}
            />
          </View>
          <ToolRow
            draft={draft}
            permissions={permissions}
            disabled={isSubmitting}
            isRecording={recording.isRecording}
            isProcessingVideo={isProcessingVideo}
            onImages={addImages}
            onVoice={recording.toggle}
            onRemoveClip={() => form.edit({ clip: null })}
            onVideo={offerVideo}
            onTool={(kind) => setSheet({ is: 'tool', kind })}
          />
          <PollSummary
            tools={draft.tools}
            disabled={isSubmitting}
            onPress={() => setSheet({ is: 'tool', kind: 'poll' })}
          />
          <ErrorLine text={error} />
          <ErrorLine text={rights.failure}>
            <Button hitSlop={12} onPress={rights.reload}>
              <Text style={styles.retry}>重试</Text>
            </Button>
          </ErrorLine>
          <SettingsBox
            draft={draft}
            disabled={isSubmitting}
            isLoadingTopItems={topItemLoad !== null}
            isLoadingRights={rights.isLoading}
            onTopics={() => setSheet({ is: 'topics' })}
            onVisibility={() => setSheet({ is: 'visibility' })}
            onTopItems={offerTopItems}
            onClearTopItem={() => form.edit({ topItem: null })}
          />
        </View>
      </ResponsiveScreen>

      <VideoSourceSheet
        visible={sheet?.is === 'video'}
        onClose={closeSheet}
        onChoose={(source) => {
          closeSheet();
          void pickVideo(source);
        }}
      />
      <ToolSheet
        kind={sheet?.is === 'tool' ? sheet.kind : null}
        tools={draft.tools}
        balance={permissions?.money}
        onSave={(tools) => choose({ tools })}
        onClose={closeSheet}
      />
      <TopicSheet form={form} visible={sheet?.is === 'topics'} onClose={closeSheet} />
      <SquareTopItemSelector
        visible={sheet?.is === 'top items'}
        items={sheet?.is === 'top items' ? sheet.items : []}
        onClose={closeSheet}
        onSelect={(topItem) => choose({ topItem })}
      />
      <VisibilitySheet
        visible={sheet?.is === 'visibility'}
        held={draft.visibility}
        onClose={closeSheet}
        onChoose={(visibility) => choose({ visibility })}
      />
      <AppConfirmDialog
        visible={isAskingToRepeat}
        icon="gift-outline"
        title="提醒"
        message="上次发布没有收到结果，红包可能已经发出。仍要再次发布吗？"
        confirmLabel="再次发布"
        onCancel={form.declineRepeat}
        onConfirm={() => submit(true)}
      />
      <AppConfirmDialog
        visible={permissions?.is_add === 0 && !hasGoneToVerify}
        icon="shield-account-outline"
        iconBackgroundColor={COLORS.accent}
        title="提醒"
        message="发帖需要实名认证"
        confirmLabel="去认证"
        onCancel={leave}
        onConfirm={verify}
      />
    </KeyboardAvoidingView>
  );
}

/** For work that ends later: a tab that was left is still mounted. */
function useIsSeen() {
  const isSeen = useRef(false);
  useFocusEffect(
    useCallback(() => {
      isSeen.current = true;
      return () => {
        isSeen.current = false;
      };
    }, []),
  );
  return isSeen;
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: {
    width: '100%',
    maxWidth: PAGE_MAX_CONTENT_WIDTH + 2 * PAGE_NARROW_HORIZONTAL_INSET,
    alignSelf: 'center',
    paddingTop: 12,
    paddingBottom: 4,
    paddingHorizontal: PAGE_NARROW_HORIZONTAL_INSET,
  },
  title: { flex: 1, color: COLORS.text, fontSize: 19, lineHeight: 26, fontWeight: '900' },
  body: { gap: 14 },
  editor: { gap: 10, padding: 14 },
  retry: { color: COLORS.accentText, fontSize: 13, fontWeight: '700' },
});
