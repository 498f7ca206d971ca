import { ApiError } from '@/core/api/api-error';
import { createEmitter } from '@/core/emitter';
import { Refusal } from '@/core/errors';
import type { VoiceBackgroundModule, VoiceEngine, VoiceEngineListener } from '@/core/platform/voice/types';
import type { SocketEvents } from '@/core/realtime/socket-events';

import { type LiveRoomParts, createLiveRoom } from '../room/live-room';
import { createVoiceRoomRtcAdapter } from './adapter';
import { ANSWER_LIMIT_MS } from './in-time';
import { createRoomSound } from './room-sound';

const ENTERING = ['addListener', 'setReceiveMode', 'setAudioRoute', 'enterRoom', 'setVolumeInterval 200', 'start'];
const STARTING = ['setMicrophoneEnabled true', 'switchRole anchor', 'startLocalAudio'];
const STOPPING = ['stopLocalAudio', 'switchRole audience', 'setMicrophoneEnabled false'];
const LEAVING = ['removeListener', 'setVolumeInterval 0', 'exitRoom', 'stop', 'destroy'];
const [ON, OFF] = [{ mic_enabled: true }, { mic_enabled: false }];
const MUTED = { ...ON, mic_muted: true };

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
const never = () => new Promise<never>(() => {});
const refused = (text: string) => () => Promise.reject(new Refusal(text));
const after = (ms: number) => () => new Promise((resolve) => setTimeout(resolve, ms));

/** A device whose engine and background module do as told, unless `mishaps` has the next answers of a call. */
function createDevice(mishaps: Record<string, (() => Promise<unknown>)[]> = {}, { hasBackground = true } = {}) {
  const log: string[] = [];
  const answer = (name: string) => mishaps[name]?.shift()?.() ?? Promise.resolve();
  let listener: VoiceEngineListener;

  const logged = (name: string) => (value: unknown, flag?: boolean) => {
    if (name === 'addListener') listener = value as VoiceEngineListener;
    const detail = name === 'switchRole' || name === 'setVolumeInterval' ? value : flag;
    log.push(detail === undefined ? name : `${name} ${String(detail)}`);
    return answer(name);
  };
  const callsOf = (...steps: string[]) =>
    Object.fromEntries(steps.map((step) => step.split(' ')[0]!).map((name) => [name, logged(name)]));
  const everyCall: object = callsOf(...ENTERING, ...STARTING, ...STOPPING, ...LEAVING);
  const subscribe = () => ({ remove() {} });

  const adapter = createVoiceRoomRtcAdapter({
    loadEngine: () => answer('load').then(() => everyCall as VoiceEngine),
    background: {
      module: hasBackground ? ({ ...everyCall, addListener: subscribe } as unknown as VoiceBackgroundModule) : null,
      appState: { addEventListener: subscribe },
      maintainConnection: async () => {},
    },
    permission: {
      read: async () => ({ granted: false }),
      request: async () => ({ granted: (await answer('permission')) !== false }),
    },
  });
  const credentials = { roomId: 5, sdkAppId: 1, userId: 'user_7', userSig: 'signature' };

  async function enterRoom(ownSeat: object = OFF) {
    const { on, emit } = createEmitter<SocketEvents>();
    const sent: string[] = [];
    const line = { isUp: true };
    const room = createLiveRoom(5, {
      socket: { on, sendCommand: (action) => line.isUp && sent.push(action) > 0, connect: async () => null },
      calls: new Proxy({} as LiveRoomParts['calls'], { get: () => never }),
      readSession: async () => ({ loginToken: 't', userId: 7, nickname: '', avatar: '', openId: '' }),
      promptLoginFor: () => false,
    });
    const sound = createRoomSound(room, {
      adapter,
      getVoiceRoomTrtcToken: () => answer('credentials').then(() => credentials),
    });
    function sit(seat: object) {
      const snapshot = { room_id: 5, seats: [{ uid: 7, ...seat }] };
      emit('realtimeEvent', { v: 2, type: 'voice.room.snapshot_changed', ...snapshot });
      return pass();
    }
    await room.joinVoiceRoomRealtime();
    await sit(ownSeat);
    /** Presses the microphone, and the service does as it is asked. */
    function press() {
      sound.toggleMicrophone();
      return sit(sent.at(-1) === 'voice.seat.mic.enable' ? ON : OFF);
    }
    const refuse = (message: string) => emit('commandError', { v: 2, type: 'command.result', error: { message } });
    const shown = () => ({ ...sound.state.get(), roomError: room.state.get().roomError });
    const disables = () => sent.filter((action) => action === 'voice.seat.mic.disable').length;
    return { room, line, sit, press, refuse, shown, disables, toggle: sound.toggleMicrophone };
  }

  async function enterSpeaking() {
    const stay = await enterRoom();
    await stay.press();
    return stay;
  }

  /** What was asked of the device since the last look. */
  const calls = () => log.splice(0);
  return { enterRoom, enterSpeaking, calls, tell: (event: Parameters<VoiceEngineListener>[0]) => listener(event) };
}

test.each([
  ['muted', 'by itself', MUTED],
  ['sealed', 'by itself', { ...ON, mic_forced_muted: true }],
  ['switched off elsewhere', 'only by a press', OFF],
  ['given to another', 'only by a press', { ...ON, uid: 8 }],
])('the microphone stops when the seat is %s, and starts again %s', async (_, how, seat) => {
  const { enterSpeaking, calls, tell } = createDevice();
  const { room, sit, shown } = await enterSpeaking();
  await sit(ON);
  tell({ kind: 'volumes', volumes: [{ userId: '', volume: 40 }] });
  expect(calls()).toEqual([...ENTERING, ...STARTING]);
  expect(shown()).toMatchObject({ rtcState: 'ready', mayBeCapturing: true, speakingUids: ['7'] });

  await sit(seat);
  expect(shown()).toMatchObject({ mayBeCapturing: false, speakingUids: [] });
  await sit(ON);
  room.leaveVoiceRoom();
  await pass();
  expect(calls()).toEqual([...STOPPING, ...(how === 'by itself' ? STARTING : []), ...LEAVING]);
  expect(shown().mayBeCapturing).toBe(false);
});

test('a device that was not pressed leaves its microphone shut, whatever another one does', async () => {
  const { enterRoom, calls } = createDevice();
  const { sit, toggle, refuse, shown, disables } = await enterRoom(ON);
  await sit(ON);
  expect(disables()).toBe(1);
  await sit(OFF);
  toggle();
  refuse('管理员已封麦');
  await sit(ON);
  expect([calls(), shown().mayBeCapturing, disables()]).toEqual([ENTERING, false, 1]);
});

test('only a speaker who leaves switches the seat off, which another device may still sit in', async () => {
  const { enterRoom, enterSpeaking } = createDevice();
  const [speaker, listener] = [await enterSpeaking(), await enterRoom()];
  await listener.sit(ON);
  for (const { room } of [speaker, listener]) room.leaveVoiceRoom();
  expect([speaker.disables(), listener.disables()]).toEqual([1, 0]);
});

test('a press that got lost opens nothing when another device switches the seat on later', async () => {
  const { sit, toggle, shown } = await createDevice().enterRoom();
  toggle();
  await pass(60_000);
  await sit(ON);
  expect(shown().mayBeCapturing).toBe(false);
});

test('a second touch before the answer takes nothing back', async () => {
  const { sit, toggle, shown } = await createDevice().enterRoom();
  toggle();
  toggle();
  await sit(ON);
  expect(shown().mayBeCapturing).toBe(true);
});

test('a press switches the microphone off also without a connection, and the seat once there is one', async () => {
  const { line, sit, toggle, shown, disables } = await createDevice().enterSpeaking();
  line.isUp = false;
  toggle();
  await pass();
  const silent = { mayBeCapturing: false, unheardOff: {} };
  expect(shown()).toMatchObject({ ...silent, roomError: '实时连接尚未建立，请稍后重试' });
  line.isUp = true;
  await sit(ON);
  expect([shown(), disables()]).toMatchObject([silent, 1]);
  await sit(OFF);
  expect(shown().unheardOff).toBeNull();
});

test('a speaker who is switched off elsewhere is told so', async () => {
  const { sit, shown } = await createDevice().enterSpeaking();
  await sit(OFF);
  expect(shown().roomError).toBe('麦克风已关闭，发言请重新开启');
});

test('the news of a lost line goes with its return, also where nobody speaks, and no other news does', async () => {
  const { enterSpeaking, tell } = createDevice();
  const { room, shown } = await enterSpeaking();
  tell({ kind: 'error' });
  room.sendGuardedRoomCommand('voice.seat.leave');
  expect(shown().roomError).toBe('语音连接异常');
  tell({ kind: 'error', message: '麦克风已断开' });
  tell({ kind: 'connected' });
  expect(shown().roomError).toBe('麦克风已断开');
  room.setRoomError('');
  expect(shown().roomError).toBe('');
});

test('calls never overlap, and each turn serves the newest wish', async () => {
  const { enterSpeaking, calls } = createDevice({ startLocalAudio: [after(500)] });
  const { sit, shown } = await enterSpeaking();
  for (const seat of [MUTED, ON, MUTED, ON, MUTED]) await sit(seat);
  expect(calls()).toEqual([...ENTERING, ...STARTING]);
  expect(shown().mayBeCapturing).toBe(true);
  await pass(500);
  expect(calls()).toEqual(STOPPING);
});

test('a stop that hangs counts as on until its second try is confirmed', async () => {
  const { press, shown } = await createDevice({ stopLocalAudio: [never] }).enterSpeaking();
  await press();
  await pass(ANSWER_LIMIT_MS - 1);
  expect(shown().mayBeCapturing).toBe(true);
  await pass(1);
  expect(shown()).toMatchObject({ rtcState: 'ready', mayBeCapturing: false, roomError: '' });
});

test.each([
  ['设备被占用', {}, { roomError: '设备被占用', mayBeCapturing: false }],
  ['', { exitRoom: [refused('')] }, { roomError: '语音连接失败', mayBeCapturing: false }],
  ['', { exitRoom: [refused('')], destroy: [refused('')] }, { mayBeCapturing: true }],
])('after two stops that fail with %j the sound is left (%#)', async (text, mishaps, expected) => {
  const { enterSpeaking, calls } = createDevice({ stopLocalAudio: [refused(text), refused(text)], ...mishaps });
  const { sit, shown } = await enterSpeaking();
  calls();
  await sit(OFF);
  expect(calls()).toEqual([...STOPPING, ...STOPPING, ...LEAVING]);
  expect(shown()).toMatchObject({ rtcState: 'failed', ...expected });
});

test.each([
  [{ permission: [async () => false] }, '未获得麦克风权限', []],
  [{ startLocalAudio: [never] }, '麦克风开启失败', [...STARTING, ...STOPPING]],
  [
    { startLocalAudio: [refused('设备被占用')], stopLocalAudio: [refused('')] },
    '设备被占用',
    [...STARTING, ...STOPPING, ...STOPPING],
  ],
])('a start that fails leaves nothing running, and switches the seat off (%#)', async (mishaps, roomError, steps) => {
  const { enterSpeaking, calls } = createDevice(mishaps);
  const { shown, disables } = await enterSpeaking();
  await pass(ANSWER_LIMIT_MS);
  expect(calls()).toEqual([...ENTERING, ...steps]);
  expect(shown()).toMatchObject({ rtcState: 'ready', mayBeCapturing: false, roomError });
  expect(disables()).toBe(1);
});

test('an open permission question holds up no other room, and its late yes starts nothing', async () => {
  const { enterRoom, enterSpeaking, calls } = createDevice({ permission: [after(60_000)] });
  (await enterSpeaking()).room.interrupt();
  expect((await enterRoom()).shown().rtcState).toBe('ready');
  await pass(60_000);
  expect(calls()).toEqual([...ENTERING, ...LEAVING, ...ENTERING]);
});

test.each([
  ['enterRoom', [...ENTERING, ...LEAVING, ...ENTERING]],
  ['exitRoom', [...ENTERING, ...LEAVING, ...ENTERING]],
  ['credentials', ENTERING],
])('a room left during a slow %s never touches the engine of the next', async (slow, steps) => {
  const { enterRoom, calls } = createDevice({ [slow]: [after(500)] });
  (await enterRoom()).room.interrupt();
  const next = await enterRoom();
  await pass(500);
  expect(calls()).toEqual(steps);
  expect(next.shown().rtcState).toBe('ready');
});

test.each([
  [{ credentials: [() => Promise.reject(new ApiError('语音凭证格式错误'))] }, '语音凭证格式错误', []],
  [{ load: [() => Promise.reject(new Error('Loading chunk 7 failed'))] }, '语音连接失败', []],
  [{ enterRoom: [never] }, '语音连接失败', [...ENTERING.slice(0, 4), 'removeListener', 'exitRoom', 'destroy']],
])('an enter that fails is undone, and not tried again (%#)', async (mishaps, roomError, steps) => {
  const { enterRoom, calls } = createDevice(mishaps);
  const { room, sit, shown } = await enterRoom();
  await pass(ANSWER_LIMIT_MS);
  await sit(ON);
  expect(calls()).toEqual(steps);
  expect(shown()).toMatchObject({ rtcState: 'failed', roomError });
  room.sendGuardedRoomCommand('voice.seat.leave');
  expect(shown().roomError).toBe('语音连接失败');
});

test('a missing background module and an error of the engine are told, and the sound goes on', async () => {
  const { enterRoom, tell } = createDevice({}, { hasBackground: false });
  const { press, shown } = await enterRoom();
  expect(shown().roomError).toBe('当前安装包未包含后台语聊组件，请安装新版本');
  await press();
  expect(shown().mayBeCapturing).toBe(true);

  tell({ kind: 'volumes', volumes: [{ userId: 'user_3', volume: 40 }] });
  tell({ kind: 'error', message: ' ' });
  expect(shown()).toMatchObject({ rtcState: 'ready', speakingUids: [], roomError: '语音连接异常' });
});
