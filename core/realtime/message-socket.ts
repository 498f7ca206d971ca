import { type SessionRecord, readSession as readStoredSession } from '@/core/account/session';
import { isObject } from '@/core/api/envelope';
import { webSocket } from '@/core/api/environment';
import { createEmitter } from '@/core/emitter';
import { afterArrivals as afterPlatformArrivals, openSocket as openPlatformSocket } from '@/core/platform/web-socket';

import { type SocketEventFrame, createCommandFrame, isEventFrame, parseFrame } from './frames';
import { normalizeSocketMessagePayload } from './server-messages';
import { serviceClock } from './service-clock';
import { type SocketEvents, emitEvent, emitLegacyMessage } from './socket-events';

export const DEFAULT_MESSAGE_SOCKET_URL = webSocket;

/** A connection that is silent, or in the making, for so long is dead: the service answers every heartbeat. */
const SILENCE_LIMIT_MS = 75_000;
const OPEN = 1;

const TOKEN_REFUSALS = ['TOKEN_INVALID', 'TOKEN_EXPIRED', 'TOKEN_REVOKED'];

type SocketServiceOptions = {
  socketUrl?: string;
  pingIntervalMs?: number;
  reconnectDelayMs?: number;
  openSocket?: (url: string, token: string) => WebSocket;
  afterArrivals?: (work: () => void) => void;
  readSession?: () => Promise<SessionRecord | null>;
};

/**
 * The app's one connection for everything that comes unasked.
 *
 * | state      | what happens                       | next       | besides                                  |
 * | ---------- | ---------------------------------- | ---------- | ---------------------------------------- |
 * | closed     | `connect`, or the reconnect timer  | connecting | reads the session, opens a socket        |
 * | connecting | no session                         | closed     |                                          |
 * | connecting | "session.connected"                | ready      | event, queued commands, heartbeats       |
 * | any        | socket fails, closes or is silent, | closed     | event, reconnects after a while          |
 * |            | heartbeat can't be sent            |            |                                          |
 * | any        | `disconnect`                       | closed     | keeps the queue                          |
 * | any        | account blocked, session revoked   | closed     | drops the queue, refuses until allowed   |
 *
 * An open socket alone is not ready: until the service has confirmed the session, commands wait.
 */
export function createSocketMessageService({
  socketUrl = DEFAULT_MESSAGE_SOCKET_URL,
  pingIntervalMs = 25_000,
  reconnectDelayMs = 3_000,
  openSocket = openPlatformSocket,
  afterArrivals = afterPlatformArrivals,
  readSession = readStoredSession,
}: SocketServiceOptions = {}) {
  const { on, emit } = createEmitter<SocketEvents>();

  let accountBlocked = true;
  let connectionState: 'closed' | 'connecting' | 'ready' = 'closed';
  /** Only its events count; a socket that was given up talks to nobody. */
  let currentSocket: WebSocket | null = null;
  let currentUserId = '';
  let pendingFrames: string[] = [];
  /** Moves with every connect and disconnect, so that an overtaken connect can tell. */
  let connectGeneration = 0;
  let connectStartedAt = 0;
  let lastMessageAt = 0;
  let pingTimer: ReturnType<typeof setTimeout> | undefined;
  let silenceTimer: ReturnType<typeof setTimeout> | undefined;
  let reconnectTimer: ReturnType<typeof setTimeout> | undefined;

  const readySocket = () => (connectionState === 'ready' && currentSocket?.readyState === OPEN ? currentSocket : null);

  async function createConnectionTarget() {
    const session = await readSession().catch(() => null);
    return session?.userId && session.loginToken ? { token: session.loginToken, userId: String(session.userId) } : null;
  }

  async function connect(): Promise<WebSocket | null> {
    if (accountBlocked) return null;
    if (connectionState !== 'closed') return currentSocket;

    clearTimeout(reconnectTimer);
    connectionState = 'connecting';
    connectStartedAt = Date.now();
    connectGeneration += 1;
    const generation = connectGeneration;

    const target = await createConnectionTarget();
    if (generation !== connectGeneration) return null;
    if (!target) {
      connectionState = 'closed';
      return null;
    }
    currentUserId = target.userId;
    try {
      currentSocket = openSocket(socketUrl, target.token);
    } catch (error) {
      loseConnection();
      emit('socketError', error);
      throw error;
    }
    follow(currentSocket);
    limitSilence();
    return currentSocket;
  }

  function follow(socket: WebSocket) {
    const isCurrent = () => socket === currentSocket;
    let arrived: string[] = [];

    /** What comes in one go is handled in one go: screens would draw a burst message by message. */
    function handleArrived() {
      const texts = arrived;
      arrived = [];
      for (const text of texts) if (isCurrent()) handleMessage(text);
      // Until the session is confirmed, nothing else counts as a sign of life.
      if (isCurrent() && readySocket()) limitSilence();
    }

    socket.onopen = () => {
      // A phone can't close a socket that is still opening.
      if (isCurrent()) emit('socketOpen', undefined);
      else socket.close();
    };
    socket.onmessage = ({ data }) => {
      if (!isCurrent()) return;
      lastMessageAt = Date.now();
      arrived.push(data);
      if (arrived.length === 1) afterArrivals(handleArrived);
    };
    socket.onerror = (error) => {
      handleArrived();
      if (!isCurrent()) return;
      loseConnection();
      emit('socketError', error);
      emit('socketClose', undefined);
    };
    socket.onclose = () => {
      handleArrived();
      if (isCurrent()) endConnection();
    };
  }

  /** A line may die without a word, as it does when a phone sleeps or changes its network. */
  function limitSilence() {
    clearTimeout(silenceTimer);
    silenceTimer = setTimeout(endConnection, SILENCE_LIMIT_MS);
  }

  function closeSocket() {
    const socket = currentSocket;
    currentSocket = null;
    connectionState = 'closed';
    clearTimeout(pingTimer);
    clearTimeout(silenceTimer);
    socket?.close();
  }

  function scheduleReconnect() {
    // An attempt that fails has told the listeners and planned the next one itself.
    reconnectTimer = setTimeout(() => connect().catch(() => {}), reconnectDelayMs);
  }

  function loseConnection() {
    closeSocket();
    scheduleReconnect();
  }

  function endConnection() {
    loseConnection();
    emit('socketClose', undefined);
  }

  function disconnect() {
    connectGeneration += 1;
    clearTimeout(reconnectTimer);
    currentUserId = '';
    closeSocket();
  }

  function blockAccountConnections() {
    accountBlocked = true;
    pendingFrames = [];
    disconnect();
    emit('accountBlocked', undefined);
  }

  function handleMessage(text: string) {
    const frame = parseFrame(text);
    if (!frame) return;
    if (!isEventFrame(frame)) return emitLegacyMessage(emit, normalizeSocketMessagePayload(frame));
    serviceClock.hear(frame.server_time);
    switch (frame.type) {
      case 'session.connected':
        return confirmSession(frame);
      case 'session.revoked':
        emit('sessionRevoked', frame);
        return blockAccountConnections();
      case 'command.result':
        return handleCommandResult(frame);
      default:
        emitEvent(emit, frame, currentUserId);
    }
  }

  function confirmSession(frame: SocketEventFrame) {
    connectionState = 'ready';
    // Its listeners come first: a room is joined again before older commands for it go out.
    emit('sessionConnected', frame);
    const socket = readySocket();
    if (!socket) return;
    flushPendingMessages(socket);
    schedulePing();
  }

  function flushPendingMessages(socket: WebSocket) {
    const frames = pendingFrames;
    pendingFrames = [];
    for (const text of frames) socket.send(text);
  }

  function handleCommandResult(frame: SocketEventFrame) {
    if (frame.ok === true) return;
    emit('commandError', frame);
    if (TOKEN_REFUSALS.includes(String(frame.error?.code))) blockAccountConnections();
  }

  function schedulePing() {
    clearTimeout(pingTimer);
    pingTimer = setTimeout(() => {
      if (sendHeartbeat()) schedulePing();
      else endConnection();
    }, pingIntervalMs);
  }

  /** True only when the frame was written now; a queued one goes out with the next confirmed session. */
  function sendJson(frame: object, queueWhenClosed = true): boolean {
    if (accountBlocked) return false;
    const text = JSON.stringify(frame);
    const socket = readySocket();
    if (socket) socket.send(text);
    else if (queueWhenClosed) pendingFrames.push(text);
    return socket !== null;
  }

  const sendCommand = (action: string, payload: object = {}, { queueWhenClosed = true } = {}) =>
    sendJson(createCommandFrame(action, payload), queueWhenClosed);

  const sendHeartbeat = () => sendCommand('session.heartbeat', {}, { queueWhenClosed: false });

  return {
    /** Permits connections again; it does not connect. */
    allowAccountConnections: () => {
      accountBlocked = false;
    },
    /** Whether there is an account to connect for. */
    bind: async () => !accountBlocked && (await createConnectionTarget()) !== null,
    blockAccountConnections,
    /** Null when there is nobody to connect for; rejects when no socket could be made. */
    connect,
    disconnect,

    /** For callers that wake from time to time while the app's own timers may sleep. */
    maintainConnection: async () => {
      if (accountBlocked) return;
      const now = Date.now();
      if (readySocket() && now - lastMessageAt < SILENCE_LIMIT_MS) return void sendHeartbeat();
      if (connectionState === 'connecting' && now - connectStartedAt < SILENCE_LIMIT_MS) return;
      disconnect();
      await connect();
    },

    emit,
    on,
    sendCommand,

    /** For frames that are already built; a bare "ping" becomes a heartbeat. */
    send: (frame: unknown): boolean => {
      if (!isObject(frame)) return false;
      if (frame.v === 2 && frame.action) return sendJson(frame);
      return frame.type === 'ping' && sendHeartbeat();
    },
  };
}

export type SocketMessageService = ReturnType<typeof createSocketMessageService>;

export const messageSocket = createSocketMessageService();
