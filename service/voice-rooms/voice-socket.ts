import { randomBytes } from 'node:crypto';

import type { WebSocket } from 'ws';

import { tuneAt } from '../art/sounds.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { ROOM } from './paths.ts';
import { type Room, isHeard } from './rooms.ts';

const APP_ID = 1;
const SIGNATURE_SECONDS = 24 * 60 * 60;
const LARGEST_PACKET = 4096;
/** About half a second of one voice. Sound that waits behind more is of no use when it arrives. */
const LARGEST_BACKLOG = 16 << 10;

const RATE = 16_000;
const PACKET_SAMPLES = 640;
const PACKET_MS = (1000 * PACKET_SAMPLES) / RATE;
const TUNE_LOUDNESS = 9000;

type Pass = { room: Room; person: Person; expiresAt: number };

/** As it goes down: who speaks, then the samples. Both little-endian. */
function packetOf(speaker: Person, samples: Uint8Array) {
  const uid = Buffer.alloc(4);
  uid.writeUInt32LE(speaker.id);
  return Buffer.concat([uid, samples]);
}

function tuneSamples(seed: number, packet: number) {
  const wave = (_: unknown, index: number) => TUNE_LOUDNESS * tuneAt(seed, (packet * PACKET_SAMPLES + index) / RATE);
  return new Uint8Array(Int16Array.from({ length: PACKET_SAMPLES }, wave).buffer);
}

/** A socket outlives a membership, so each packet asks anew who may hear it. */
function deliver(socket: WebSocket, { room, person }: Pass, packet: Buffer) {
  if (room.members.has(person) && socket.bufferedAmount < LARGEST_BACKLOG) socket.send(packet);
}

/** The owner's voice in a room where the service plays the owner. */
function playTune(socket: WebSocket, pass: Pass) {
  const { room } = pass;
  const began = performance.now();
  let played = 0;
  const timer = setInterval(() => {
    const isOn = isHeard(room, room.owner) && !room.members.get(room.owner)?.connections.size;
    // Timers are late, each a little: count the packets that are due.
    const due = (performance.now() - began) / PACKET_MS;
    for (; played < due; played += 1) {
      if (isOn) deliver(socket, pass, packetOf(room.owner, tuneSamples(room.id, played)));
    }
  }, PACKET_MS).unref();
  socket.on('close', () => clearInterval(timer));
}

/** The sound of the rooms. Whatever a client sends, the seats decide who is heard. */
export function relayCalls({ signedIn }: Calls, { clock, live, voiceRooms }: World) {
  const passes = new Map<string, Pass>();
  const connected = new Map<WebSocket, Pass>();

  signedIn.post(`${ROOM}/trtc-token`, ({ room_id }, me) => {
    const room = voiceRooms.findAsMember(room_id, me);
    const signature = randomBytes(24).toString('base64url');
    const expiresAt = clock.now() + SIGNATURE_SECONDS;
    passes.set(signature, { room, person: me, expiresAt });
    return {
      sdk_app_id: APP_ID,
      user_id: `user_${me.id}`,
      user_sig: signature,
      room_id: room.id,
      expires_at: expiresAt,
    };
  });

  function relay({ room, person }: Pass, samples: Buffer) {
    if (!isHeard(room, person)) return;
    const packet = packetOf(person, samples);
    for (const [socket, listener] of connected) {
      if (listener.room === room && listener.person !== person) deliver(socket, listener, packet);
    }
  }

  live.open('/ws/voice', LARGEST_PACKET, (signature) => {
    const pass = passes.get(signature);
    if (!pass || pass.expiresAt < clock.now()) return null;
    return (socket) => {
      connected.set(socket, pass);
      socket.on('close', () => connected.delete(socket));
      socket.on('message', (samples: Buffer, isBinary) => {
        // Thousands of shorter ones would fit into a line, and keep the pages of all who listen busy.
        if (isBinary && samples.length === 2 * PACKET_SAMPLES) relay(pass, samples);
      });
      if (pass.room.playsTune) playTune(socket, pass);
    };
  });
}
