import { useFocusEffect } from 'expo-router';
import { useCallback, useLayoutEffect, useRef } from 'react';

import { errorText } from '@/core/errors';
import { useVoiceRecorder } from '@/ui/media/use-voice-recorder';
import { ANDROID_PERMISSION_SCENES } from '@/ui/permissions/permission-scenes';
import { useAndroidPermission } from '@/ui/permissions/permissions';

import type { PublishForm } from '../form';

/** The post's voice clip. The microphone is on only while the screen is looked at. */
export function useRecording(form: PublishForm) {
  const { requestAppPermission } = useAndroidPermission();
  const { isRecording, ...recorder } = useVoiceRecorder({
    onClip: (clip) => (clip.localUri ? form.edit({ clip }) : form.setError('录音文件生成失败')),
  });
  /** False again when the user moves on while the permission is asked for. */
  const isWanted = useRef(false);

  const stopRecorder = recorder.stop;
  const stop = useCallback(() => {
    isWanted.current = false;
    stopRecorder().catch((error: unknown) => form.setError(errorText(error, '录音失败')));
  }, [form, stopRecorder]);

  useFocusEffect(useCallback(() => stop, [stop]));
  // A browser's back unmounts the screen: this comes before the recorder's own end, which would discard the clip.
  useLayoutEffect(() => stop, [stop]);

  async function start() {
    const problem = form.get().draft.video ? '请先删除视频哦' : '';
    form.setError(problem);
    if (problem) return;
    isWanted.current = true;
    try {
      const isAllowed = await requestAppPermission(ANDROID_PERMISSION_SCENES.PUBLISH_MICROPHONE);
      if (!isAllowed) form.setError('请允许麦克风权限后再录音');
      else if (isWanted.current) await recorder.start();
    } catch (error) {
      form.setError(errorText(error, '录音失败'));
    }
  }

  return {
    isRecording,
    toggle: isRecording ? stop : start,
    /** Ends a recording, or one that is about to begin, without a clip. */
    discard: () => {
      isWanted.current = false;
      recorder.discard();
    },
  };
}
