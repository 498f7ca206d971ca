import { createQueue } from '@/core/async';
import { Refusal, errorText } from '@/core/errors';
import type { VoiceCredentials, VoiceEngine, VoiceEngineListener } from '@/core/platform/voice/types';

import { type BackgroundParts, type VoiceRoomBackgroundSession, createVoiceRoomBackground } from './background';
import { inTime } from './in-time';
import { type VoiceRoomSpeakerTracker, createVoiceRoomSpeakerTracker } from './speakers';

export const VOICE_ROOM_VOLUME_INTERVAL_MS = 200;
export const CONNECTION_TROUBLE = '语音连接异常';

type Entry = VoiceCredentials & {
  onError?: (message: string) => void;
  onConnected?: () => void;
  onSpeakingUsersChange?: (uids: string[]) => void;
  /** True from a start of the microphone; false only once the engine has confirmed the capture's end. */
  onCapturingChange?: (mayBeCapturing: boolean) => void;
};

export type VoiceRoomRtcSession = Pick<Entry, 'onCapturingChange'> & {
  engine: VoiceEngine;
  listener: VoiceEngineListener;
  speakerTracker: VoiceRoomSpeakerTracker;
  /** Null when it could not be started. */
  backgroundSession: VoiceRoomBackgroundSession | null;
};

type PermissionQuestion = () => Promise<{ granted: boolean }>;

type AdapterParts = {
  loadEngine: () => Promise<VoiceEngine>;
  background: BackgroundParts;
  permission: { read: PermissionQuestion; request: PermissionQuestion };
};

const ignore = () => {};

export type VoiceRoomRtcAdapter = ReturnType<typeof createVoiceRoomRtcAdapter>;

/** The steps of entering, speaking and leaving, over whatever engine there is. It shows nothing itself. */
export function createVoiceRoomRtcAdapter(parts: AdapterParts) {
  const { loadEngine, permission } = parts;
  const background = createVoiceRoomBackground(parts.background);

  async function enterVoiceRoomTrtc(entry: Entry): Promise<VoiceRoomRtcSession> {
    const { onError, onConnected, onSpeakingUsersChange, onCapturingChange, ...credentials } = entry;
    const engine = await loadEngine();
    const speakerTracker = createVoiceRoomSpeakerTracker({
      localUserId: entry.userId,
      onChange: onSpeakingUsersChange,
    });

    const listener: VoiceEngineListener = (event) => {
      if (event.kind === 'volumes') speakerTracker.updateVolumes(event.volumes);
      if (event.kind === 'connected') onConnected?.();
      if (event.kind !== 'error') return;
      speakerTracker.reset();
      onError?.(event.message?.trim() || CONNECTION_TROUBLE);
    };

    try {
      await inTime(engine.addListener(listener));
      await inTime(engine.setReceiveMode({ audio: true, video: false }));
      await inTime(engine.setAudioRoute('loudspeaker'));
      await inTime(engine.enterRoom({ ...credentials, role: 'audience', scene: 'voice chat room' }));
      await inTime(engine.setVolumeInterval(VOICE_ROOM_VOLUME_INTERVAL_MS));
    } catch (error) {
      speakerTracker.dispose();
      await inTime(engine.removeListener(listener)).catch(ignore);
      await inTime(engine.exitRoom()).catch(ignore);
      await inTime(engine.destroy()).catch(ignore);
      throw error;
    }

    const backgroundSession = await background.startVoiceRoomBackground(entry.roomId).catch((error: unknown) => {
      onError?.(errorText(error, '后台语聊启用失败'));
      return null;
    });
    return { engine, listener, speakerTracker, backgroundSession, onCapturingChange };
  }

  /** Comes before a start, but outside its turn: the user may think about it for as long as they like. */
  async function ensureMicrophonePermission() {
    const isGranted = (await permission.read()).granted || (await permission.request()).granted;
    if (!isGranted) throw new Refusal('未获得麦克风权限');
  }

  async function startVoiceRoomMicrophone(session: VoiceRoomRtcSession | null) {
    // Left meanwhile: there is nobody to tell.
    if (!session) throw new Refusal('');
    session.onCapturingChange?.(true);
    try {
      await background.setVoiceRoomBackgroundMicrophone(session.backgroundSession, true);
      await inTime(session.engine.switchRole('anchor'));
      await inTime(session.engine.startLocalAudio());
    } catch (error) {
      // The capture may have begun all the same.
      await stopVoiceRoomMicrophone(session).catch(ignore);
      throw error;
    }
  }

  /** Every step runs, whatever became of those before; the last failure is thrown. */
  async function stopVoiceRoomMicrophone(session: VoiceRoomRtcSession | null) {
    if (!session) return;
    const failures: unknown[] = [];
    const note = (error: unknown) => void failures.push(error);
    session.speakerTracker.removeLocalUser();
    await endCapture(session, session.engine.stopLocalAudio()).catch(note);
    await inTime(session.engine.switchRole('audience')).catch(note);
    await background.setVoiceRoomBackgroundMicrophone(session.backgroundSession, false).catch(note);
    if (failures.length > 0) throw failures.at(-1);
  }

  /** Never fails. */
  async function leaveVoiceRoomTrtc(session: VoiceRoomRtcSession | null) {
    if (!session) return;
    const { engine } = session;
    session.speakerTracker.dispose();
    try {
      await inTime(engine.removeListener(session.listener));
      await inTime(engine.setVolumeInterval(0)).catch(ignore);
      await endCapture(session, engine.exitRoom());
    } catch {
      // What is left goes with the engine.
    }
    await background.stopVoiceRoomBackground(session.backgroundSession);
    await endCapture(session, engine.destroy()).catch(ignore);
  }

  return {
    /** There is one engine at a time, and a leave destroys it: enter, start, stop and leave only within a turn. */
    inTurn: createQueue(),
    enterVoiceRoomTrtc,
    ensureMicrophonePermission,
    startVoiceRoomMicrophone,
    stopVoiceRoomMicrophone,
    leaveVoiceRoomTrtc,
  };
}

async function endCapture(session: VoiceRoomRtcSession, call: Promise<void>) {
  await inTime(call);
  session.onCapturingChange?.(false);
}
