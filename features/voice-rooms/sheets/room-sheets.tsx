import { useStore } from '@/core/store';

import { useVisit } from '../room/visit';
import { Announcement } from './announcement';
import { AudienceSheet } from './audience-sheet';
import { BossQueueSheet } from './boss-queue-sheet';
import { ProfileSheet } from './profile-sheet';
import { CloseRoomDialog, RoomMenu } from './room-menu';
import { ManagerSeatDrawer, SeatPicker } from './seat-drawers';

/** The room's own layers are mounted while they are open; the kit's windows are told, so that they can fade. */
export function RoomSheets() {
  const open = useStore(useVisit().layers.state);
  return (
    <>
      {open.roomMenuOpen && <RoomMenu />}
      {open.bossQueueOpen && <BossQueueSheet />}
      {open.audienceOpen && <AudienceSheet />}
      {!!open.profileUid && <ProfileSheet key={open.profileUid} profileUid={open.profileUid} />}
      <ManagerSeatDrawer managerSeatIndex={open.managerSeatIndex} />
      <SeatPicker visible={open.seatPickerOpen} />
      <Announcement visible={open.announcementOpen} />
      <CloseRoomDialog visible={open.closeRoomDialogOpen} />
    </>
  );
}
