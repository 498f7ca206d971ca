import { createContext, use } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { readSession } from '@/core/account/session';
import { createDeeds } from '@/core/deeds';
import { createLoader, runningStep } from '@/core/loading/loader';
import { getMineWalletInfo } from '@/core/profile/mine';
import * as people from '@/core/profile/people';
import { messageSocket } from '@/core/realtime/message-socket';
import { reminderOf } from '@/core/reminder';
import { usePart, useStore } from '@/core/store';
import { promptLoginFor, tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import * as calls from '../api';
import { createRoomSound } from '../audio/room-sound';
import { soundParts } from '../audio/sound-parts';
import { createGiftDrawer } from '../gifts/gift-drawer';
import { createGiftQueue } from '../gifts/gift-queue';
import type { VoiceRoomGiftSource } from '../replies';
import { type LiveRoom, type RoomState, createLiveRoom } from './live-room';
import { createRoomCommands } from './room-commands';
import { type OpenLayers, createRoomLayers } from './room-layers';
import { createRoomProfiles } from './room-profiles';

/** The service keeps a person in one room, and a leave names none: so the older goes before the newer joins. */
let entered: LiveRoom | undefined;

/** Whoever leaves a room and comes back finds the gift on its way, and can't send it a second time. */
const gifts = {
  sends: createDeeds<VoiceRoomGiftSource>(toastEnd, { openReminder: reminderOf('room_gift') }),
  balance: createLoader<string>(accountSessionGuard),
};

/** Everything of one stay in a room that is not a view. Nothing happens before `enter`. */
export function createVisit(roomId: number) {
  const room = createLiveRoom(roomId, {
    socket: messageSocket,
    calls,
    readSession,
    promptLoginFor: (error) => promptLoginFor(error, { pathname: '/voice-room', params: { id: roomId } }),
  });
  const layers = createRoomLayers(room);
  const sound = createRoomSound(room, soundParts);
  const giftQueue = createGiftQueue();
  room.on('gift', giftQueue.enqueueGiftAnimation);
  room.state.subscribe(() => room.state.get().ending && giftQueue.clear());

  return {
    room,
    layers,
    sound,
    giftQueue,
    giftDrawer: createGiftDrawer(room, layers, {
      ...gifts,
      calls,
      readWallet: getMineWalletInfo,
      toast: showAppToast,
      tellFailure,
    }),
    commands: createRoomCommands(room, layers),
    profiles: createRoomProfiles(people, room.setRoomError),

    /** Returns the teardown. */
    enter: () => {
      entered?.interrupt();
      entered = room;
      void room.joinVoiceRoomRealtime();
      return () => {
        room.interrupt();
        if (entered === room) entered = undefined;
      };
    },
  };
}

export type Visit = ReturnType<typeof createVisit>;

export const VisitContext = createContext<Visit | null>(null);

export const useVisit = () => use(VisitContext)!;

/** Draws again only when what was picked changes: pick a part, never build one. */
export const useRoom = <T>(pick: (state: RoomState) => T): T => usePart(useVisit().room.state, pick);

export const useLayer = <Name extends keyof OpenLayers>(name: Name) =>
  usePart(useVisit().layers.state, (open) => open[name]);

export type KnownPerson = ReturnType<typeof usePerson>;

/** For a view of one person: under another uid it is another view. */
export function usePerson(uid: string) {
  const { profile, follows, onShow, load, toggleFollowMember } = useVisit().profiles.of(uid);
  const held = useStore(profile);
  const isLoading = runningStep(held) !== undefined;
  const isFollowing = useDeeds(onShow, follows)[0] !== null;
  return {
    profileRecord: held.is === 'ready' ? held.data : null,
    isLoading,
    isFollowing,
    mayFollow: !isLoading && !isFollowing,
    load,
    toggleFollowMember,
  };
}

export const getRoomTitle = ({ detail, snapshot }: RoomState) => detail?.title || snapshot.title;
