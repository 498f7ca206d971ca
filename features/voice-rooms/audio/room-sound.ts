import { errorText } from '@/core/errors';
import type { VoiceCredentials } from '@/core/platform/voice/types';
import { createStore, updaterOf } from '@/core/store';

import type { VoiceRoomSnapshot } from '../records';
import type { LiveRoom } from '../room/live-room';
import { VOICE_ROOM_AUDIO_STATES } from '../room/rules';
import { CONNECTION_TROUBLE, type VoiceRoomRtcAdapter, type VoiceRoomRtcSession } from './adapter';

export type RoomSoundState = {
  rtcState: keyof typeof VOICE_ROOM_AUDIO_STATES;
  /** From a start of the microphone until the engine has confirmed that it is off. */
  mayBeCapturing: boolean;
  /** Switched off here without a line: the service has yet to hear of it, and this snapshot shows the seat as on. */
  unheardOff: VoiceRoomSnapshot | null;
  speakingUids: string[];
};

export type SoundParts = {
  adapter: VoiceRoomRtcAdapter;
  getVoiceRoomTrtcToken: (room: { roomId: number; token: string }) => Promise<VoiceCredentials>;
};

/** A poor line is slow; whoever gives up on it may go on at another device. */
const PRESS_COUNTS_MS = 15_000;

/**
 * The sound of one stay: it begins with the room's first snapshot, and ends with the room. The microphone follows the
 * viewer's seat, but only from a press here on: with one account on two devices both sit there, and one is untouched.
 */
export function createRoomSound(room: LiveRoom, { adapter, getVoiceRoomTrtcToken }: SoundParts) {
  const state = createStore<RoomSoundState>({
    rtcState: VOICE_ROOM_AUDIO_STATES.idle,
    mayBeCapturing: false,
    unheardOff: null,
    speakingUids: [],
  });
  const update = updaterOf(state);

  let session: VoiceRoomRtcSession | null = null;
  /** A new object for each change, so that a turn can tell whether it still serves the newest. */
  let wish = { micOn: false };
  let isMicApplied = false;
  let isPressedHere = false;
  let pressedAt = 0;
  /** Null until the first snapshot. */
  let isSeatOn: boolean | null = null;

  const hasEnded = () => room.state.get().ending !== null;

  const unsubscribe = room.state.subscribe(() => {
    const { viewerUid, snapshot } = room.state.get();
    if (hasEnded()) {
      unsubscribe();
      wish = { micOn: false };
      // Queued at once, also behind an enter that still runs: the next room's must come after it.
      return void adapter.inTurn(leave);
    }
    if (snapshot.room_id) followSeat();
    const isInRoom = room.token() && viewerUid && snapshot.room_id;
    if (isInRoom && state.get().rtcState === VOICE_ROOM_AUDIO_STATES.idle) void enter();
  });

  // A press that was refused counts for nothing: another device may switch the seat on later.
  room.on('refusal', () => {
    if (!isSeatOn) isPressedHere = false;
  });

  // Another device of the speaker's may stay, and would show a microphone that is on where nobody speaks.
  room.on('leaving', () => {
    if (isPressedHere) room.sendUnguarded('voice.seat.mic.disable');
  });

  function followSeat() {
    const { snapshot, roles } = room.state.get();
    const { ownSeat, micOn } = roles;
    const { unheardOff } = state.get();
    const wasSeatOn = isSeatOn;
    isSeatOn = !!ownSeat?.mic_enabled;
    // A new snapshot shows that there is a line again.
    if (unheardOff && unheardOff !== snapshot) {
      if (isSeatOn) room.sendUnguarded('voice.seat.mic.disable');
      update({ unheardOff: isSeatOn ? snapshot : null });
    }
    // Left on by an earlier stay, or by another device: the button would say that this one is heard.
    if (wasSeatOn === null && isSeatOn) room.sendUnguarded('voice.seat.mic.disable');
    if (!wasSeatOn && isSeatOn && Date.now() - pressedAt > PRESS_COUNTS_MS) isPressedHere = false;
    if (wasSeatOn && !isSeatOn && isPressedHere) {
      isPressedHere = false;
      if (ownSeat && !ownSeat.mic_forced_muted) room.setRoomError('麦克风已关闭，发言请重新开启');
    }
    const isWanted = isPressedHere && micOn;
    if (isWanted === wish.micOn) return;
    wish = { micOn: isWanted };
    void syncLocalAudio();
  }

  function toggleMicrophone() {
    const { rtcState, mayBeCapturing, unheardOff } = state.get();
    const { snapshot, roles } = room.state.get();
    const { ownSeat, micOn } = roles;
    if (!ownSeat) return room.setRoomError('请先上麦再开启麦克风');
    if (rtcState !== VOICE_ROOM_AUDIO_STATES.ready) return room.setRoomError('语音连接尚未完成，请稍后重试');
    // The second touch of a double tap must not take back what the first has asked for.
    if (room.state.get().commandPending) return;
    // A press on a button that shows "on" must never switch on.
    const isOff = (!micOn || unheardOff !== null) && !mayBeCapturing;
    const isSent = room.sendGuardedRoomCommand(isOff ? 'voice.seat.mic.enable' : 'voice.seat.mic.disable');
    // Off is off at once, whatever the line to the service does.
    isPressedHere = isOff && isSent;
    if (isSent) update({ unheardOff: null });
    else if (!isOff) update({ unheardOff: snapshot });
    pressedAt = Date.now();
    followSeat();
  }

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
      isPressedHere = false;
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

  return { state, toggleMicrophone };
}
