import { act, render, screen } from '@testing-library/react-native';

import { createEmitter } from '@/core/emitter';
import type { SocketEvents } from '@/core/realtime/socket-events';
import { createStore } from '@/core/store';

import { type LiveRoomParts, createLiveRoom } from '../room/live-room';
import { createRoomLayers } from '../room/room-layers';
import { type Visit, VisitContext } from '../room/visit';
import { OwnerSpotlight, SeatGrid } from './seats';

/** Whose picture was drawn: a tile that is drawn again draws its picture again. */
const mockDrawn: string[] = [];
jest.mock('@/ui/people/avatar-frame', () => ({
  UserAppearance: ({ user }: { user: { uid: string } }) => void mockDrawn.push(user.uid),
}));
jest.mock('@/shell/access/login-prompt', () => ({}));

const never = () => new Promise<never>(() => {});

test('reports of who speaks draw no tile again, and a snapshot only the one that changed', async () => {
  jest.useFakeTimers();
  const { on, emit } = createEmitter<SocketEvents>();
  const calls: LiveRoomParts['calls'] = {
    getVoiceRoomDetail: never,
    getVoiceRoomGiftTotals: never,
    getVoiceRoomHistory: never,
    sendVoiceRoomMessage: never,
    startVoiceRoom: never,
  };
  const socket = { on, sendCommand: () => true, connect: never };
  const room = createLiveRoom(5, { socket, calls, readSession: async () => null, promptLoginFor: () => false });
  await room.joinVoiceRoomRealtime();

  function snapshot(mutedUid = '') {
    const seats = ['owner', 'boss', 'player', 'player'].map((seat_type, seat_index) => {
      const uid = String(seat_index + 1);
      return { seat_type, seat_index, uid, mic_enabled: true, mic_muted: uid === mutedUid };
    });
    emit('realtimeEvent', { v: 2, type: 'voice.room.snapshot_changed', ...{ room_id: 5, seats } });
  }
  snapshot();
  const sound = { state: createStore({ speakingUids: [] as string[] }) };
  await render(
    <VisitContext value={{ room, sound, layers: createRoomLayers(room) } as unknown as Visit}>
      <OwnerSpotlight />
      <SeatGrid />
    </VisitContext>,
  );
  expect(mockDrawn.splice(0)).toEqual(['1', '2', '3', '4']);

  for (const speakingUids of [['1'], ['1', '3'], [], ['2'], ['3']]) {
    await act(() => sound.state.set({ speakingUids }));
    const rings = screen.queryAllByTestId(/^voice-speaking-/).map(({ props }) => props.testID);
    expect(rings).toEqual(speakingUids.map((uid) => `voice-speaking-${uid}`));
  }
  expect(mockDrawn).toEqual([]);

  await act(() => snapshot('3'));
  expect(mockDrawn).toEqual(['3']);
  expect(screen.queryByTestId('voice-speaking-3')).toBeNull();
});
