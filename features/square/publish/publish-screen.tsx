import { router, useFocusEffect, useNavigation } from 'expo-router';
import type { ParamListBase, TabNavigationState } from 'expo-router/react-navigation';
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
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';

import { getSquareTopItems } from '../api';
import type { SquareTopItem } from '../records';
import { Alert, GlyphButton } from './controls';
import type { Draft } from './draft';
import { type PublishForm, openPublishForm } from './form';
import { ACCENT, Publish, look, skin } from './look';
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

export function PublishScreen() {
  const [form, setForm] = useState<PublishForm>();
  useEffect(() => void openPublishForm().then(setForm), []);
  return <DarkPage>{form && <Editor form={form} />}</DarkPage>;
}

function Editor({ form }: { form: PublishForm }) {
  const { draft, error, isUploadingVideo, isAskingToRepeat, hasGoneToVerify } = useStore(form);
  // What has been told once is not told at the next start.
  useFocusEffect(useCallback(() => form.deeds.forget, [form]));
  const isSubmitting = useDeeds(null, form.deeds)[0] !== null;
  const { permissions, isVip, ...rights } = useRights();
  const limits = getVideoLimits(permissions?.up_size, useAppConfig().vocd_add_time, isVip);
  const { addImages, pickVideo, isProcessingVideo } = usePickers(form, limits, permissions !== null);
  const recording = useRecording(form);
  const [sheet, setSheet] = useState<Sheet | null>(null);
  const [topItemLoad, runTopItemLoad] = useAction();
  const navigation = useNavigation();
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
    const end = await form.submit({ balance: permissions?.money, isRepeatWanted });
    if (end?.is !== 'done' || !end.isSeen) return;
    toastEnd(end);
    leave();
  }

  /** To the feed. A browser would hold it twice where it lies right beneath. */
  function leave() {
    const { history, routes } = navigation.getState() as TabNavigationState<ParamListBase>;
    const beneath = routes.find(({ key }) => key === history?.at(-2)?.key);
    if (beneath?.name === 'square/index') router.back();
    else router.replace('/square');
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
        if (navigation.isFocused() && !form.isSubmitting()) setSheet((open) => open ?? { is: 'top items', items });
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
        <Publish.Button
          isSmall
          label="发布"
          accessibilityLabel="发布动态"
          busy={isSubmitting}
          disabled={isProcessingVideo}
          style={styles.publish}
          onPress={() => submit(false)}
        />
      </View>

      <ResponsiveScreen scrollRef={page} keyboardShouldPersistTaps="handled">
        <View style={styles.body}>
          <Publish.Card>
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
          </Publish.Card>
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
          <Alert text={error} />
          <Alert text={rights.failure}>
            <Publish.Button look="word" label="重试" onPress={rights.reload} />
          </Alert>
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
        icon="alert-circle-outline"
        title="提醒"
        message={`上次发布没有收到结果，${draft.tools.redPacketEnabled ? '红包' : '帖子'}可能已经发出。仍要再次发布吗？`}
        confirmLabel="再次发布"
        onCancel={form.declineRepeat}
        onConfirm={() => submit(true)}
      />
      <AppConfirmDialog
        visible={permissions?.is_add === 0 && !hasGoneToVerify}
        icon="shield-account-outline"
        iconBackgroundColor={ACCENT}
        title="提醒"
        message="发帖需要实名认证"
        confirmLabel="去认证"
        onCancel={leave}
        onConfirm={verify}
      />
    </KeyboardAvoidingView>
  );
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
  title: { flex: 1, color: skin.text, fontSize: 19, lineHeight: 26, fontWeight: '900' },
  publish: { minWidth: 68 },
  body: { gap: 14 },
});
