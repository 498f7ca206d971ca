/*
 * Runs recording for a chat: a press starts or stops the recorder, and a usable clip becomes the
 * chat's `pendingVoice`, which is sent elsewhere. Failures go to the conversation's error text.
 * Recording depends on the voice panel being open on a focused screen, and stops when either ends.
 */
import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { errorText } from '@/core/errors';
import { useStore } from '@/core/store';
import { useAction } from '@/core/use-action';
import { useVoiceRecorder } from '@/ui/media/use-voice-recorder';
import { chatVoicePlaybackController, isVoiceDurationTooShort } from '@/ui/media/voice-clip';
import { ANDROID_PERMISSION_SCENES } from '@/ui/permissions/permission-scenes';
import { useAndroidPermission } from '@/ui/permissions/permissions';

import type { PrivateChat } from './private-chat';

const LONGEST_RECORDING_SECONDS = 60;

/** The record button of a chat. What it records waits as the chat's pending clip. */
export function useVoiceMessage(chat: PrivateChat) {
  const { setError } = chat.conversation;
  const { requestAppPermission } = useAndroidPermission();
  const [, run] = useAction();

  const recorder = useVoiceRecorder({
    limitSeconds: LONGEST_RECORDING_SECONDS,
    // A clip without a file or one that is too short leaves only an error; `pendingVoice` is not
    // touched.
    onClip: (clip) => {
      if (!clip.localUri) setError('录音文件生成失败');
      else if (isVoiceDurationTooShort(clip.seconds)) setError('语音太短了');
      else chat.update({ pendingVoice: clip });
    },
  });

  const fail = (error: unknown) => setError(errorText(error, '语音录制失败'));
  const stop = () => void recorder.stop().catch(fail);

  async function start() {
    const isAllowed = await requestAppPermission(ANDROID_PERMISSION_SCENES.CHAT_MICROPHONE);
    if (!isAllowed) return setError('请开启麦克风权限后再录制语音');
    // The permission request may take a while. If the chat has closed or the panel has changed
    // meanwhile, recording must not begin.
    if (!chat.isOpen() || chat.get().panel !== 'voice') return;
    setError('');
    chat.update({ pendingVoice: null });
    // Playback is paused before the recorder starts, so a playing voice message is not recorded
    // along.
    chatVoicePlaybackController.pauseActive();
    await recorder.start();
  }

  function press() {
    if (recorder.isRecording) stop();
    else if (chat.mayBegin()) run('record', start).catch(fail);
  }

  // The microphone is never on without its button in sight.
  const { panel } = useStore(chat);
  const isInSight = useIsFocused() && panel === 'voice';
  // An effect event sees the latest `stop` without being a dependency; `stop` is new on each
  // render and would otherwise rerun the effect each time.
  const stopUnseen = useEffectEvent(stop);
  useEffect(() => {
    if (!isInSight && recorder.isRecording) stopUnseen();
  }, [isInSight, recorder.isRecording]);

  return { state: recorder, press, stop };
}
