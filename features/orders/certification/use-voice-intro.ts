import { useFocusEffect, useNavigation } from 'expo-router';
import { useCallback, useState } from 'react';

import { Refusal, errorText } from '@/core/errors';
import { useAction } from '@/core/use-action';
import { useVoiceRecorder } from '@/ui/media/use-voice-recorder';
import { ANDROID_PERMISSION_SCENES } from '@/ui/permissions/permission-scenes';
import { useAndroidPermission } from '@/ui/permissions/permissions';

import { NO_VOICE } from './application';
import type { Sending } from './send-application';

const LIMIT_SECONDS = 60;
const CERTIFICATION_RECORDING_OPTIONS = { numberOfChannels: 1, bitRate: 96_000 };

export type VoiceIntro = ReturnType<typeof useVoiceIntro>;

/** Records the spoken introduction, and tells the form of each change of it. */
export function useVoiceIntro(sending: Sending | null, onChange: (voice: typeof NO_VOICE) => void) {
  const navigation = useNavigation();
  const { requestAppPermission } = useAndroidPermission();
  const [, run] = useAction();
  const [error, setError] = useState('');
  const {
    isRecording,
    durationMillis,
    start,
    stop: stopVoiceRecording,
  } = useVoiceRecorder({
    limitSeconds: LIMIT_SECONDS,
    sound: CERTIFICATION_RECORDING_OPTIONS,
    onClip: ({ localUri, seconds }) =>
      localUri
        ? onChange({ ...NO_VOICE, voiceUrl: localUri, voiceSeconds: Math.max(1, Math.round(seconds)) })
        : setError('录音文件生成失败，请重新录制'),
  });
  // Under another screen nothing would show that the microphone is on.
  useFocusEffect(useCallback(() => () => void stopVoiceRecording().catch(() => {}), [stopVoiceRecording]));

  const toggle = () =>
    run('record', async () => {
      setError('');
      try {
        if (sending) throw new Refusal(sending === 'voice' ? '语音上传中，请稍后再操作' : '正在提交资料，请稍后再操作');
        if (isRecording) return await stopVoiceRecording();
        const isAllowed = await requestAppPermission(ANDROID_PERMISSION_SCENES.GAME_CERT_MICROPHONE);
        if (!isAllowed) throw new Refusal('请开启麦克风权限后再录制语音介绍');
        if (!navigation.isFocused()) return;
        onChange(NO_VOICE);
        await start();
      } catch (failure) {
        setError(errorText(failure, '语音录制失败'));
      }
    });

  function clearVoice() {
    onChange(NO_VOICE);
    setError('');
  }

  return { isRecording, recordedSeconds: Math.round(durationMillis / 1000), error, toggle, clearVoice };
}
