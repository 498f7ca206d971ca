import { errorText } from '@/core/errors';
import type { VoiceCredentials } from '@/core/platform/voice/types';
import { createStore, updaterOf } from '@/core/store';

import type { LiveRoom } from '../room/live-room';
import { VOICE_ROOM_AUDIO_STATES } from '../room/rules';
import { CONNECTION_TROUBLE, type VoiceRoomRtcAdapter, type VoiceRoomRtcSession } from './adapter';

export type RoomSoundState = {
  rtcState: keyof typeof VOICE_ROOM_AUDIO_STATES;
  /** From a start of the microphone until the engine has confirmed that it is off. */
  mayBeCapturing: boolean;
  speakingUids: string[];
};

export type SoundParts = {
  adapter: VoiceRoomRtcAdapter;
  getVoiceRoomTrtcToken: (room: { roomId: number; token: string }) => Promise<VoiceCredentials>;
};

/**
 * The sound of one stay: it begins with the room's first snapshot, and ends with the room. The microphone follows
 * the viewer's seat, never a press.
 */
export function createRoomSound(room: LiveRoom, { adapter, getVoiceRoomTrtcToken }: SoundParts) {
  const state = createStore<RoomSoundState>({
    rtcState: VOICE_ROOM_AUDIO_STATES.idle,
    mayBeCapturing: false,
    speakingUids: [],
  });
  const update = updaterOf(state);

  let session: VoiceRoomRtcSession | null = null;
  /** A new object for each change, so that a turn can tell whether it still serves the newest. */
  let wish = { micOn: false };
  let isMicApplied = false;

  const hasEnded = () => room.state.get().ending !== null;

  const unsubscribe = room.state.subscribe(() => {
    const { viewerUid, snapshot, roles } = room.state.get();
    if (hasEnded()) {
      unsubscribe();
      wish = { micOn: false };
      // Queued at once, also behind an enter that still runs: the next room's must come after it.
      return void adapter.inTurn(leave);
    }
    if (roles.micOn !== wish.micOn) {
      wish = { micOn: roles.micOn };
      void syncLocalAudio();
    }
    const isInRoom = room.token() && viewerUid && snapshot.room_id;
    if (isInRoom && state.get().rtcState === VOICE_ROOM_AUDIO_STATES.idle) void enter();
  });

  async function enter() {
    update({ rtcState: VOICE_ROOM_AUDIO_STATES.connecting });
    try {
      const { roomId, sdkAppId, userId, userSig } = await getVoiceRoomTrtcToken({
        roomId: room.roomId,
        token: room.token(),
      });
      await adapter.inTurn(async () => {
        if (hasEnded()) return;
        session = await adapter.enterVoiceRoomTrtc({
          roomId,
          sdkAppId,
          userId,
          userSig,
          // A lost line comes back by itself.
          onError: (text) => room.setRoomError(text, text === CONNECTION_TROUBLE ? 'sound' : 'command'),
          onConnected: () => room.setRoomError('', 'sound'),
          onSpeakingUsersChange: (speakingUids) => update({ speakingUids }),
          onCapturingChange: (mayBeCapturing) => update({ mayBeCapturing }),
        });
      });
    } catch (error) {
      return fail(error);
    }
    if (hasEnded()) return;
    update({ rtcState: VOICE_ROOM_AUDIO_STATES.ready });
    void syncLocalAudio();
  }

  function fail(error: unknown) {
    update({ rtcState: VOICE_ROOM_AUDIO_STATES.failed });
    // The reason is told once; that there is no sound holds for the whole stay.
    room.setRoomError('语音连接失败', 'sound');
    const reason = errorText(error, '');
    if (reason) room.setRoomError(reason);
  }

  function leave() {
    const held = session;
    session = null;
    return adapter.leaveVoiceRoomTrtc(held);
  }

  async function syncLocalAudio() {
    if (state.get().rtcState !== VOICE_ROOM_AUDIO_STATES.ready) return;
    const served = wish;
    try {
      if (served.micOn && !isMicApplied) await adapter.ensureMicrophonePermission();
      await adapter.inTurn(async () => {
        if (served !== wish || served.micOn === isMicApplied) return;
        await (served.micOn ? startMicrophone() : stopMicrophone());
      });
    } catch (error) {
      if (served !== wish) return;
      // The others must not wait for a voice that never comes.
      room.sendUnguarded('voice.seat.mic.disable');
      if (session) room.setRoomError(errorText(error, '麦克风开启失败'));
    }
  }

  async function startMicrophone() {
    try {
      await adapter.startVoiceRoomMicrophone(session);
      isMicApplied = true;
    } catch (error) {
      // A failed start ends with a stop, and that one has failed too.
      if (state.get().mayBeCapturing) await stopAgainOrLeave();
      throw error;
    }
  }

  async function stopMicrophone() {
    await adapter.stopVoiceRoomMicrophone(session).catch(stopAgainOrLeave);
    isMicApplied = false;
  }

  /** Rather no sound at all than a microphone that stays on. */
  async function stopAgainOrLeave() {
    try {
      await adapter.stopVoiceRoomMicrophone(session);
    } catch (error) {
      fail(error);
      await leave();
    }
  }

  return { state };
}
