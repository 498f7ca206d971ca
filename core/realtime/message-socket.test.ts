import type { SessionRecord } from '@/core/account/session';

import { createSocketMessageService } from './message-socket';

const ada = { userId: 7, loginToken: 'ada' } as SessionRecord;
const PING = 25_000;
const RECONNECT = 3_000;
const SILENCE = 75_000;

class FakeSocket {
  readyState = 0;
  sent: string[] = [];
  onopen!: () => void;
  onmessage!: (event: { data: string }) => void;
  onerror!: (error: unknown) => void;
  onclose!: () => void;

  send = (text: string) => void this.sent.push(JSON.parse(text).action);
  close = () => void (this.readyState = 2);
  tell = (frame: unknown) => this.onmessage({ data: JSON.stringify(frame) });
  open = () => {
    this.readyState = 1;
    this.onopen();
  };
  confirm = () => {
    this.open();
    this.tell({ v: 2, type: 'session.connected' });
  };
}

function setup(options = {}) {
  const sockets: FakeSocket[] = [];
  const openSocket = jest.fn((_url: string, _token: string) => {
    sockets.push(new FakeSocket());
    return sockets.at(-1) as unknown as WebSocket;
  });
  const readSession = jest.fn(async (): Promise<SessionRecord | null> => ada);
  const service = createSocketMessageService({ openSocket, readSession, ...options });
  service.allowAccountConnections();

  const heard: string[] = [];
  const names = ['sessionConnected', 'sessionRevoked', 'commandError', 'socketError', 'socketClose'] as const;
  for (const name of names) service.on(name, () => heard.push(name));
  return { service, sockets, openSocket, readSession, heard };
}

async function connected() {
  const all = setup();
  await all.service.connect();
  const socket = all.sockets[0]!;
  socket.confirm();
  return { ...all, socket };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it('holds commands until the session is confirmed, then lets listeners speak first', async () => {
  const { service, sockets } = setup();
  service.on('sessionConnected', () => service.sendCommand('voice.room.join'));
  expect(service.sendCommand('first')).toBe(false);
  await Promise.all([service.connect(), service.connect()]);
  expect(sockets).toHaveLength(1);

  const socket = sockets[0]!;
  socket.open();
  expect(service.sendCommand('second')).toBe(false);
  expect(service.sendCommand('dropped', {}, { queueWhenClosed: false })).toBe(false);
  expect(socket.sent).toEqual([]);

  socket.tell({ v: 2, type: 'session.connected' });
  expect(service.sendCommand('direct')).toBe(true);
  expect(socket.sent.splice(0)).toEqual(['voice.room.join', 'first', 'second', 'direct']);

  jest.advanceTimersByTime(2 * PING);
  expect(socket.sent).toEqual(['session.heartbeat', 'session.heartbeat']);
});

const close = (socket: FakeSocket) => socket.onclose();
const fail = (socket: FakeSocket) => {
  socket.onerror(new Error('gone'));
  socket.onclose();
};
const loseUnnoticed = (socket: FakeSocket) => {
  socket.readyState = 3;
  jest.advanceTimersByTime(PING);
  socket.onclose();
};
const die = () => jest.advanceTimersByTime(SILENCE);
const openInVain = (socket: FakeSocket) => {
  socket.open();
  socket.tell({ v: 2, type: 'system.notification.created', data: {} });
  jest.advanceTimersByTime(SILENCE);
};

it.each([
  { cut: 'during the handshake', confirmed: false, lose: fail, told: ['socketError', 'socketClose'] },
  { cut: 'by an error', confirmed: true, lose: fail, told: ['socketError', 'socketClose'] },
  { cut: 'by the service', confirmed: true, lose: close, told: ['socketClose'] },
  { cut: 'by the phone', confirmed: true, lose: loseUnnoticed, told: ['socketClose'] },
  { cut: 'without a word', confirmed: true, lose: die, told: ['socketClose'] },
  { cut: 'before the session was confirmed', confirmed: false, lose: openInVain, told: ['socketClose'] },
])('tells once of a connection cut $cut, and makes another', async ({ confirmed, lose, told }) => {
  const { service, sockets, heard } = setup();
  await service.connect();
  if (confirmed) sockets[0]!.confirm();
  heard.length = 0;

  lose(sockets[0]!);
  expect(heard).toEqual(told);
  expect(sockets[0]!.readyState).toBeGreaterThan(1);
  service.sendCommand('kept');

  await jest.advanceTimersByTimeAsync(RECONNECT - 1);
  expect(sockets).toHaveLength(1);
  await jest.advanceTimersByTimeAsync(1);
  sockets[1]!.confirm();
  expect(sockets[1]!.sent).toEqual(['kept']);
});

it('keeps a quiet connection whose heartbeats are answered', async () => {
  const { sockets, socket } = await connected();
  for (let beat = 0; beat < 10; beat += 1) {
    await jest.advanceTimersByTimeAsync(PING);
    socket.tell({ v: 2, type: 'command.result', ok: true });
  }
  expect(sockets).toHaveLength(1);
});

it.each(['disconnect', 'blockAccountConnections'] as const)(
  'opens no socket for an attempt that %s overtook while the session was read',
  async (overtake) => {
    const { service, openSocket, readSession } = setup();
    let answer!: (session: SessionRecord) => void;
    readSession.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    const overtaken = service.connect();
    service[overtake]();
    service.allowAccountConnections();
    const next = service.connect();
    answer({ ...ada, loginToken: 'old' });
    expect(await overtaken).toBeNull();
    expect(await next).not.toBeNull();
    expect(openSocket.mock.calls.map(([, token]) => token)).toEqual(['ada']);
  },
);

it.each([
  { frame: { type: 'session.revoked' }, told: 'sessionRevoked' },
  { frame: { type: 'command.result', ok: false, error: { code: 'TOKEN_EXPIRED' } }, told: 'commandError' },
])('falls silent for good after $frame.type tells of a dead token', async ({ frame, told }) => {
  const { service, sockets, socket, heard } = await connected();
  socket.tell({ v: 2, ...frame });
  expect(heard).toEqual(['sessionConnected', told]);
  expect(socket.readyState).toBe(2);
  expect(service.sendCommand('lost')).toBe(false);
  expect(await service.connect()).toBeNull();
  await jest.advanceTimersByTimeAsync(SILENCE);
  expect(sockets).toHaveLength(1);

  service.allowAccountConnections();
  await service.connect();
  sockets[1]!.confirm();
  expect(sockets[1]!.sent).toEqual([]);
});

it('handles a burst in one go, and before the end of its connection', async () => {
  const goes: (() => void)[] = [];
  const { service, sockets, heard } = setup({ afterArrivals: (work: () => void) => goes.push(work) });
  service.on('listMessage', ({ type }) => heard.push(type));
  await service.connect();
  const socket = sockets[0]!;
  socket.confirm();
  socket.tell({ type: 'text' });
  expect(heard).toEqual([]);
  goes[0]!();
  socket.tell({ type: 'image' });
  socket.tell({ v: 2, type: 'session.revoked' });
  socket.onclose();
  for (const go of goes) go();
  expect([heard, goes.length]).toEqual([['sessionConnected', 'text', 'image', 'sessionRevoked'], 2]);
});

it('stays connected when a command is refused for any other reason', async () => {
  const { service, socket, heard } = await connected();
  socket.tell({ v: 2, type: 'command.result', ok: true });
  socket.tell({ v: 2, type: 'command.result', ok: false, error: { code: 'ROOM_NOT_LIVE' } });
  expect(heard).toEqual(['sessionConnected', 'commandError']);
  expect(service.sendCommand('next')).toBe(true);
});

it('does not try again without a session', async () => {
  const { service, openSocket, readSession } = setup();
  readSession.mockRejectedValueOnce(new Error('locked')).mockResolvedValueOnce(null);
  expect(await service.connect()).toBeNull();
  expect(await service.connect()).toBeNull();
  await jest.advanceTimersByTimeAsync(SILENCE);
  expect(openSocket).not.toHaveBeenCalled();
});

it('does not come back after a disconnect', async () => {
  const { service, sockets, socket } = await connected();
  socket.onclose();
  service.disconnect();
  await jest.advanceTimersByTimeAsync(SILENCE);
  expect(sockets).toHaveLength(1);
});

it('tries again when no socket could be made', async () => {
  const { service, sockets, openSocket, heard } = setup();
  openSocket.mockImplementationOnce(() => {
    throw new Error('no socket');
  });
  await expect(service.connect()).rejects.toThrow('no socket');
  expect(heard).toEqual(['socketError']);
  await jest.advanceTimersByTimeAsync(RECONNECT);
  expect(sockets).toHaveLength(1);
});

it('lets a throwing listener cost nobody else their event', async () => {
  const report = jest.spyOn(console, 'error').mockImplementation(() => {});
  const { service, sockets } = setup();
  const after = jest.fn();
  service.on('sessionConnected', () => {
    throw new Error('slip');
  });
  service.on('sessionConnected', after);
  service.sendCommand('queued');
  await service.connect();
  sockets[0]!.confirm();
  jest.advanceTimersByTime(PING);
  expect(after).toHaveBeenCalledTimes(1);
  expect(sockets[0]!.sent).toEqual(['queued', 'session.heartbeat']);
  expect(report).toHaveBeenCalledTimes(1);
  report.mockRestore();
});

it('hears nothing more of a socket that was given up, even one that opens late', async () => {
  const { service, sockets } = setup();
  const heard = jest.fn();
  service.on('socketOpen', heard);
  service.on('listMessage', heard);
  await service.connect();
  service.disconnect();
  sockets[0]!.open();
  sockets[0]!.tell({ type: 'text' });
  expect(sockets[0]!.readyState).toBe(2);
  expect(heard).not.toHaveBeenCalled();
});

it('rebuilds a connection that was silent, or in the making, for too long', async () => {
  const { service, sockets } = setup();
  await service.connect();
  jest.setSystemTime(Date.now() + SILENCE - 1);
  await service.maintainConnection();
  expect(sockets).toHaveLength(1);
  jest.setSystemTime(Date.now() + 1);
  await service.maintainConnection();
  expect(sockets).toHaveLength(2);

  sockets[1]!.confirm();
  jest.setSystemTime(Date.now() + SILENCE - 1);
  await service.maintainConnection();
  expect(sockets[1]!.sent).toEqual(['session.heartbeat']);
  jest.setSystemTime(Date.now() + 1);
  await service.maintainConnection();
  expect(sockets).toHaveLength(3);
  expect(sockets[1]!.readyState).toBe(2);
});

it.each([
  { frame: { type: 'text', data: '在吗' }, events: ['listMessage', 'talkMessage', 'conversationMessage'] },
  { frame: { data: { type: 'bind_result' } }, events: ['listMessage', 'talkMessage', 'bindFail'] },
  {
    frame: { v: 2, type: 'system.notification.created', data: { category: 'zan' } },
    events: ['listMessage', 'talkMessage', 'preferredMsg'],
  },
  { frame: { v: 2, type: 'group.message.created', data: {} }, events: ['groupMessage'] },
  { frame: { v: 2, type: 'group.member.changed', data: {} }, events: ['groupMemberChanged'] },
  { frame: { v: 2, type: 'group.member.changed' }, events: ['realtimeEvent'] },
  { frame: { v: 2, type: 'voice.room.snapshot', data: {} }, events: ['realtimeEvent'] },
  { frame: null, events: [] },
])('tells the screens of $frame as $events', async ({ frame, events }) => {
  const { service, socket } = await connected();
  const heard: string[] = [];
  const names = ['listMessage', 'talkMessage', 'conversationMessage', 'preferredMsg', 'bindFail'] as const;
  for (const name of [...names, 'groupMessage', 'groupMemberChanged', 'realtimeEvent'] as const) {
    service.on(name, () => heard.push(name));
  }
  socket.tell(frame);
  expect(heard).toEqual(events);
});
