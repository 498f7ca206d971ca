import { createStore } from '@/core/store';

import type { LiveRoom } from './live-room';
import { isFreePlayerSeat } from './roles';
import { VOICE_ROOM_COMPOSER_MODES as MODES } from './rules';

const NOTHING_OPEN = {
  roomMenuOpen: false,
  closeRoomDialogOpen: false,
  announcementOpen: false,
  audienceOpen: false,
  bossQueueOpen: false,
  /** Over the queue. */
  cancelApplyConfirmOpen: false,
  seatPickerOpen: false,
  managerSeatIndex: null as number | null,
  profileUid: '',
  /** Set by the drawer itself, which loads what it shows. */
  giftDrawerOpen: false,
};

export type OpenLayers = typeof NOTHING_OPEN;

/** Which sheet or dialog lies over the room. Each covers the room, so opening one closes the other. */
export function createRoomLayers(room: Pick<LiveRoom, 'state'>) {
  const state = createStore(NOTHING_OPEN);
  /** How the composer beneath them stands. */
  const composer = createStore<keyof typeof MODES>(MODES.closed);
  const show = (open: Partial<OpenLayers>) => state.set({ ...NOTHING_OPEN, ...open });
  const close = () => state.set(NOTHING_OPEN);
  const isAnyOpen = () => state.get() !== NOTHING_OPEN;

  room.state.subscribe(() => {
    const { snapshot, roles, ending } = room.state.get();
    const { seatPickerOpen, managerSeatIndex, bossQueueOpen, cancelApplyConfirmOpen } = state.get();
    const isSeatGone =
      managerSeatIndex !== null &&
      !snapshot.seats.some((seat) => seat.seat_index === managerSeatIndex && isFreePlayerSeat(seat));
    const isWaitingForSeat = seatPickerOpen || (bossQueueOpen && !roles.isRoomManager);
    if (ending || isSeatGone || (isWaitingForSeat && roles.ownSeat)) close();
    // Refused meanwhile: there is nothing left to withdraw.
    else if (cancelApplyConfirmOpen && !roles.inBossQueue) show({ bossQueueOpen: true });
  });

  return {
    state,
    composer,
    show,
    close,
    isAnyOpen,

    /** Back never leaves a room: it closes what lies on top, or offers the ways out. */
    stepBack: () => {
      if (state.get().cancelApplyConfirmOpen) show({ bossQueueOpen: true });
      else if (isAnyOpen()) close();
      // Like the keyboard in whose place it stands.
      else if (composer.get() === MODES.emoji) composer.set(MODES.closed);
      else show({ roomMenuOpen: true });
    },
  };
}

export type RoomLayers = ReturnType<typeof createRoomLayers>;
