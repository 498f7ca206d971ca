import type { SessionRecord } from '@/core/account/session';
import { type Fields, asId, asNumber, asNumberOrNull, asRecord, asText } from '@/core/api/readers';
import { createEmitter } from '@/core/emitter';
import { errorText } from '@/core/errors';
import type { SocketEventFrame } from '@/core/realtime/frames';
import type { SocketMessageService } from '@/core/realtime/message-socket';
import { serviceClock } from '@/core/realtime/service-clock';
import { secondTouch } from '@/core/second-touch';
import { createStore } from '@/core/store';

import type * as api from '../api';
import {
  DEFAULT_VOICE_ROOM_SNAPSHOT,
  type VoiceGiftSentEvent,
  type VoiceRoomEvent,
  type VoiceRoomSnapshot,
  isRoomMessageVisible,
  readRoomMessageData,
  readRoomPerson,
  readSnapshot,
} from '../records';
import type { VoiceRoomDetail } from '../replies';
import { type RoomRoles, findByUid, getRoomRoles } from './roles';
import { createRoomLines } from './room-lines';
import { resolveAssetUrl } from './rules';

export const VOICE_ROOM_COMMAND_GUARD_MS = 5000;
export const VOICE_ROOM_ENTRANCE_EFFECT_MS = 6000;
/** A connection can be dead without anybody having noticed. */
const JOIN_LIMIT_MS = 10_000;
/** The times of lines may stray that far from those of frames, or be rounded. */
const TIMES_STRAY_MS = 5000;

const ROOM_MESSAGE_REMOVAL_EVENTS = [
  'voice.room.message.recalled',
  'voice.room.message.removed',
  'voice.room.message.audit_removed',
  'message.recalled',
  'message.moderator_removed',
  'message.audit_removed',
];

type VoiceRoomAction =
  | `voice.room.${'join' | 'leave' | 'close'}`
  | `voice.seat.${'mic.enable' | 'mic.disable' | 'remove' | 'mute' | 'unmute' | 'lock' | 'unlock' | 'leave'}`
  | `voice.boss_queue.${'apply' | 'cancel' | 'approve' | 'reject'}`
  | `voice.member.${'message.mute' | 'message.unmute' | 'blacklist.add'}`
  | `voice.host.${'assign' | 'revoke'}`
  | 'voice.player_seat.take';

type Payload = { room_id?: number; seat_index?: number; target_uid?: string };

/** "interrupted": another room was entered, or the screen was taken away. */
export type RoomEnding = 'left' | 'closed' | 'removed' | 'signed out' | 'interrupted';

/**
 * Whose trouble a text tells of, and so how long it stands: that of what the user sets going until the next thing they
 * do, that of the connection, the sound or the going live until it is over.
 */
type TroubleSource = 'command' | 'connection' | 'sound' | 'go-live';

type RoomFacts = {
  viewerUid: string;
  detail: VoiceRoomDetail | null;
  snapshot: VoiceRoomSnapshot;
  entering: boolean;
  /** The room's one line for whatever went wrong: the newest of all troubles that last. */
  roomError: string;
  commandPending: boolean;
  /** A text, an emoji or a gift is on its way. */
  sending: boolean;
  receivedGiftValues: Record<string, number>;
  entranceEffect: { key: string; url: string } | null;
  /** Once set, nothing changes any more. */
  ending: RoomEnding | null;
};

export type RoomState = RoomFacts & { roles: RoomRoles };

export type LiveRoomParts = {
  socket: Pick<SocketMessageService, 'on' | 'connect' | 'sendCommand'>;
  calls: Pick<
    typeof api,
    'getVoiceRoomDetail' | 'getVoiceRoomGiftTotals' | 'getVoiceRoomHistory' | 'sendVoiceRoomMessage' | 'startVoiceRoom'
  >;
  readSession: () => Promise<SessionRecord | null>;
  /** False for a failure that no login would mend. */
  promptLoginFor: (error: unknown) => boolean;
};

export type LiveRoom = ReturnType<typeof createLiveRoom>;

/**
 * One stay in one room, from `joinVoiceRoomRealtime` to its `ending`. It changes nothing of the room by itself:
 * it sends commands, and shows the snapshots that follow. Sound and gifts follow it through `state` and `on`.
 */
export function createLiveRoom(roomId: number, parts: LiveRoomParts) {
  const { socket, calls, readSession, promptLoginFor } = parts;
  const lines = createRoomLines();
  const events = createEmitter<{ gift: VoiceGiftSentEvent; refusal: void; leaving: void }>();
  const state = createStore<RoomState>({
    viewerUid: '',
    detail: null,
    snapshot: DEFAULT_VOICE_ROOM_SNAPSHOT,
    roles: getRoomRoles(DEFAULT_VOICE_ROOM_SNAPSHOT, null, ''),
    entering: true,
    roomError: '',
    commandPending: false,
    sending: false,
    receivedGiftValues: {},
    entranceEffect: null,
    ending: null,
  });

  let token = '';
  let subscriptions: (() => void)[] = [];
  let hasJoined = false;
  /** The viewer has entered another room on another device, which a join from here would throw out. */
  let isElsewhere = false;
  let hasLoadedInitialData = false;
  let lastEntryKey = '';
  let guardTimer: ReturnType<typeof setTimeout> | undefined;
  /** The next command may go once the last has its answer, and a double tap on its button is over. */
  let isAwaited = false;
  let isTapped = false;
  let effectTimer: ReturnType<typeof setTimeout> | undefined;

  const hasEnded = () => state.get().ending !== null;
  const isThisRoom = (id: unknown) => asNumber(id) === roomId;

  function update(change: Partial<RoomFacts>) {
    if (hasEnded()) return;
    const next = { ...state.get(), ...change };
    if (change.snapshot || change.detail || change.viewerUid) {
      const owner = next.detail?.owner;
      next.roles = getRoomRoles(next.snapshot, owner ? readRoomPerson(owner) : null, next.viewerUid);
    }
    state.set(next);
  }

  /** One for each source, the newest last. */
  const troubles = new Map<TroubleSource, string>();

  /** With "" a source takes back its own words, and nobody else's. */
  function setRoomError(text: string, source: TroubleSource = 'command') {
    troubles.delete(source);
    if (text) troubles.set(source, text);
    const roomError = [...troubles.values()].at(-1) ?? '';
    if (roomError !== state.get().roomError) update({ roomError });
  }

  function end(ending: RoomEnding) {
    for (const unsubscribe of subscriptions) unsubscribe();
    clearTimeout(guardTimer);
    clearTimeout(effectTimer);
    update({ ending, entranceEffect: null });
  }

  /** Never queued: sent after a reconnect, it would hit whoever sits there by then. */
  const sendUnguarded = (action: VoiceRoomAction, payload: Payload = {}): boolean =>
    !hasEnded() && socket.sendCommand(action, payload, { queueWhenClosed: false });

  function awaitAnswer(limitMs: number, onSilence: () => void) {
    clearTimeout(guardTimer);
    guardTimer = setTimeout(onSilence, limitMs);
  }

  function releaseRoomCommandGuard(change: Partial<RoomFacts> = {}) {
    clearTimeout(guardTimer);
    isAwaited = false;
    update({ ...change, commandPending: isTapped });
  }

  /** On a good line the answer comes between the two touches, and the second would undo what the first has done. */
  async function outlastDoubleTap() {
    isTapped = true;
    await secondTouch();
    isTapped = false;
    update({ commandPending: isAwaited });
  }

  function fail(text: string, source: TroubleSource) {
    setRoomError(text, source);
    releaseRoomCommandGuard({ entering: false });
  }

  /** One command at a time; true when it went out. Replies aren't matched to it: any snapshot frees the next. */
  function sendGuardedRoomCommand(action: VoiceRoomAction, payload: Payload = {}): boolean {
    if (state.get().commandPending || hasEnded()) return false;
    setRoomError('');
    isAwaited = true;
    update({ commandPending: true });
    awaitAnswer(VOICE_ROOM_COMMAND_GUARD_MS, releaseRoomCommandGuard);
    const isSent = sendUnguarded(action, payload);
    if (isSent) void outlastDoubleTap();
    else fail('实时连接尚未建立，请稍后重试', 'connection');
    return isSent;
  }

  function leave(ending: RoomEnding) {
    try {
      events.emit('leaving', undefined);
      if (hasJoined) sendUnguarded('voice.room.leave');
    } catch {
      // The service lets go of a silent member by itself.
    }
    end(ending);
  }

  /** The event has at most the system's own words. */
  const failConnection = () => fail('实时连接失败，请稍后重试', 'connection');

  async function joinVoiceRoomRealtime() {
    if (!roomId) return fail('房间参数无效', 'connection');
    try {
      const session = await readSession();
      token = session?.loginToken ?? '';
      update({ viewerUid: asId(session?.userId) });
    } catch {
      return fail('登录状态读取失败', 'connection');
    }
    if (hasEnded()) return;

    void loadDetail();
    subscriptions = [
      socket.on('realtimeEvent', (frame) => handleFrame(frame)),
      socket.on('commandError', handleCommandError),
      socket.on('socketError', failConnection),
      socket.on('socketClose', failConnection),
      socket.on('sessionConnected', joinRoomAfterConnection),
      socket.on('accountBlocked', () => end('signed out')),
    ];
    // A failure is told as a "socketError" too, and the next attempt planned.
    socket.connect().catch(() => {});
    joinRoomAfterConnection();
  }

  const tellElsewhere = () => setRoomError(isElsewhere ? '请先进入房间' : '', 'connection');

  function joinRoomAfterConnection() {
    setRoomError('');
    tellElsewhere();
    if (isElsewhere) return;
    if (sendUnguarded('voice.room.join', { room_id: roomId })) hasJoined = true;
    awaitAnswer(JOIN_LIMIT_MS, failConnection);
  }

  async function loadDetail() {
    try {
      update({ detail: await calls.getVoiceRoomDetail({ roomId, token }) });
      void syncGoLive();
    } catch (error) {
      // Any snapshot makes up for it.
      if (!hasEnded() && !promptLoginFor(error)) setRoomError(errorText(error, '语聊房详情加载失败'), 'connection');
    }
  }

  function loadInitialRoomData() {
    if (hasLoadedInitialData) return;
    hasLoadedInitialData = true;
    // Without the totals, the figures grow from the gifts that follow.
    calls.getVoiceRoomGiftTotals({ roomId, token }).then(raiseGiftValues, () => {});
    loadHistory().catch((error: unknown) => setRoomError(errorText(error, '房间消息加载失败')));
  }

  async function loadHistory() {
    const { items } = await calls.getVoiceRoomHistory({ roomId, page: 1, limit: 10, token });
    for (const item of items) lines.addRoomMessage(item, { history: true });
  }

  /** They only grow, so the larger figure is the newer, in whatever order they come. */
  function raiseGiftValues(values: Record<string, number>) {
    const held = state.get().receivedGiftValues;
    const raised = Object.entries(values).filter(([uid, value]) => value > (held[uid] ?? 0));
    if (raised.length > 0) update({ receivedGiftValues: { ...held, ...Object.fromEntries(raised) } });
  }

  let goLive = { inputs: '' };
  let hasTriedGoLive = false;

  /** Opens a closed room for its owner. After a failure only a change tries again, not every closed snapshot. */
  async function syncGoLive() {
    const { snapshot, roles } = state.get();
    const inputs = [snapshot.room_id, snapshot.is_open, roles.ownerUid].join();
    if (inputs === goLive.inputs) return;
    const turn = (goLive = { inputs });
    if (hasEnded() || hasTriedGoLive || !snapshot.room_id || snapshot.is_open || !roles.isRoomOwner) return;

    hasTriedGoLive = true;
    const failure = await calls.startVoiceRoom({ roomId, token }).then(
      (reply) => (reply.open && reply.roomId === roomId ? '' : '语聊房开播状态同步失败'),
      (error: unknown) => errorText(error, '语聊房开播失败'),
    );
    if (turn !== goLive) return;
    hasTriedGoLive = !failure;
    setRoomError(failure, 'go-live');
    if (!failure) update({ snapshot: { ...state.get().snapshot, is_open: true } });
  }

  function handleFrame(frame: VoiceRoomEvent) {
    const type = asText(frame.type);
    const data = asRecord(frame.data) ?? {};
    const { viewerUid } = state.get();

    if (type === 'voice.room.member.blacklisted' && isThisRoom(frame.room_id)) {
      if (viewerUid && asId(frame.target_uid) === viewerUid) return end('removed');
    }
    if (type === 'voice.room.closed' && isThisRoom(data.room_id ?? frame.room_id)) return end('closed');

    const snapshot = readSnapshot(frame);
    if (snapshot && isThisRoom(snapshot.room_id)) return takeSnapshot(snapshot);
    if (type === 'voice.room.message.created' && isThisRoom(data.room_id)) return lines.addRoomMessage(frame);

    const isRemoval = ROOM_MESSAGE_REMOVAL_EVENTS.includes(type) || !isRoomMessageVisible(frame);
    if (isRemoval && isThisRoom(readRoomMessageData(frame).room_id)) return lines.removeRoomMessage(frame);

    if (!isThisRoom(data.room_id)) return;
    if (type === 'voice.room.member.joined') takeEntry(data, frame.server_time);
    if (type === 'voice.gift.sent') takeGift(data);
  }

  function takeSnapshot(fresh: VoiceRoomSnapshot) {
    const { viewerUid, snapshot: held } = state.get();
    const ownerUid = fresh.owner_uid || fresh.seats.find((seat) => seat.seat_type === 'owner')?.uid;
    if (!fresh.is_open && !(viewerUid && viewerUid === ownerUid)) return end('closed');

    isElsewhere = !!viewerUid && !findByUid([...fresh.members, ...fresh.seats], viewerUid);
    tellElsewhere();

    // A seat that stays the same object isn't drawn again.
    const seats = fresh.seats.map((seat, place) => keepIfSame(held.seats[place], seat));
    releaseRoomCommandGuard({ snapshot: { ...fresh, seats }, entering: false });
    loadInitialRoomData();
    void syncGoLive();
  }

  function takeEntry(data: Fields, serverTime: unknown) {
    const member = asRecord(data.member) ?? {};
    const key = `${asId(member.uid)}:${asText(serverTime ?? data.joined_at)}`;
    if (!asId(member.uid) || key === lastEntryKey) return;
    lastEntryKey = key;

    const effect = asRecord(member.entrance_effect);
    const url = resolveAssetUrl(effect?.url);
    lines.addRoomMessage({
      id: `entry-${key}`,
      type: 'entry',
      sender: member,
      content: `${asText(member.nickname) || '用户'}进入房间`,
      entrance_effect: url ? effect : null,
      time: serverTime,
    });
    if (!url) return;
    clearTimeout(effectTimer);
    effectTimer = setTimeout(() => update({ entranceEffect: null }), VOICE_ROOM_ENTRANCE_EFFECT_MS);
    update({ entranceEffect: { key, url } });
  }

  function takeGift(data: VoiceGiftSentEvent) {
    const { gift_log_id, sender, sender_uid, receiver, receiver_uid, gift, quantity, created_at } = data;
    const total = asNumberOrNull(data.receiver_received_gift_value);
    if (asId(receiver_uid) && total !== null) raiseGiftValues({ [asId(receiver_uid)]: total });
    const id = `gift-${asText(gift_log_id ?? serviceClock.now())}`;
    lines.addRoomMessage({ id, type: 'gift', sender, fromid: sender_uid, receiver, gift, quantity, created_at });
    events.emit('gift', data);
  }

  /** Texts, emoji and gifts go one at a time; the flag is taken in the press. The work tells of its own failures. */
  async function whileSending(work: () => Promise<void>) {
    if (state.get().sending || hasEnded()) return;
    setRoomError('');
    update({ sending: true });
    try {
      await work();
    } finally {
      update({ sending: false });
    }
  }

  function handleCommandError({ error }: SocketEventFrame) {
    if (error?.code === 'ROOM_NOT_LIVE') return end('closed');
    events.emit('refusal', undefined);
    const message = asText(error?.message);
    // Whatever an owner asks for too early is refused in these words, which going live makes untrue.
    if (message) fail(message, message === '房主暂未开播' ? 'go-live' : 'command');
  }

  return {
    roomId,
    state,
    lines,
    on: events.on,
    /** Of the account that entered; "" until its session is read. */
    token: () => token,
    joinVoiceRoomRealtime,
    setRoomError,
    sendGuardedRoomCommand,
    sendUnguarded,

    whileSending,

    /** A text, or an emoji by its address. The line comes back as a frame, like everybody's. */
    say: (messageType: 'text' | 'image', content: string, failed: string, onSaid: () => void) =>
      whileSending(async () => {
        const since = serviceClock.now() - TIMES_STRAY_MS;
        const findSaid = () => lines.idsOf(state.get().viewerUid, content, since);
        const before = findSaid();
        const isSaid = () => findSaid().some((id) => !before.includes(id));
        try {
          await calls.sendVoiceRoomMessage({ roomId, messageType, content, token });
        } catch (error) {
          // Only the answer may have been lost.
          const hasArrived = isSaid() || (await loadHistory().then(isSaid, isSaid));
          if (!hasArrived) return setRoomError(errorText(error, failed));
        }
        onSaid();
      }),

    exitToRoomList: () => end('left'),
    leaveVoiceRoom: () => leave('left'),
    closeVoiceRoom: () => {
      if (sendGuardedRoomCommand('voice.room.close')) end('left');
    },
    interrupt: () => leave('interrupted'),
  };
}

const keepIfSame = <T>(held: T | undefined, fresh: T): T =>
  held && JSON.stringify(held) === JSON.stringify(fresh) ? held : fresh;
