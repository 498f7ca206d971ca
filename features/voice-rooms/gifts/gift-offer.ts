import type { RoomPerson } from '../records';
import type { VoiceRoomGift, VoiceRoomGiftCatalog } from '../replies';
import type { RoomState } from '../room/live-room';

export const VOICE_ROOM_GIFT_TABS = [
  { key: 'gift', label: '礼物', list: 'gifts', emptyText: '暂无可赠送礼物' },
  { key: 'noble', label: '贵族', list: 'nobleGifts', emptyText: '暂无贵族礼物' },
  { key: 'bag', label: '背包', list: 'bagGifts', emptyText: '背包暂无礼物' },
] as const;

export type VoiceRoomGiftTab = (typeof VOICE_ROOM_GIFT_TABS)[number]['key'];

export type GiftChoices = {
  tab: VoiceRoomGiftTab;
  /** "" for the first of the tab. One that is used up leaves none: the next press must not send another gift. */
  giftId: string;
  /** In the order of choosing. Who has left the stage stays in here, and counts again on coming back. */
  chosenUids: string[];
  quantity: number;
};

export const NOBODY_TO_GIVE_TO = '房间内暂无可收礼用户';

type Stage = Pick<RoomState, 'snapshot' | 'roles' | 'sending'>;

export const isGiftLocked = ({ unlocked, canSend }: VoiceRoomGift) => !unlocked || !canSend;
export const lockText = ({ nobilityName }: VoiceRoomGift) => `需要${nobilityName || '对应贵族'}`;

/** The owner while the room is live, then whoever is seated and connected; never the viewer. */
function getRecipients({ snapshot, roles }: Stage): RoomPerson[] {
  const { roomOwner, ownerUid, viewerUid } = roles;
  const seated = snapshot.seats.filter(({ uid, online }) => (uid === ownerUid ? snapshot.is_open : online));
  return (roomOwner && snapshot.is_open ? [roomOwner, ...seated] : seated).filter(
    ({ uid }, place, all) => uid && uid !== viewerUid && all.findIndex((other) => other.uid === uid) === place,
  );
}

export type GiftOffer = ReturnType<typeof getGiftOffer>;

/** What the choices come to in the room as it is now. `isSending` holds for a gift of an earlier stay too. */
export function getGiftOffer(
  catalog: VoiceRoomGiftCatalog,
  { tab, giftId, chosenUids }: GiftChoices,
  stage: Stage,
  isSending: boolean,
) {
  const { list, emptyText } = VOICE_ROOM_GIFT_TABS.find(({ key }) => key === tab)!;
  const gifts = catalog[list];
  const gift = giftId ? gifts.find(({ id }) => id === giftId) : gifts.at(0);
  const recipients = getRecipients(stage);
  const receiverUids = chosenUids.filter((chosen) => recipients.some(({ uid }) => uid === chosen));
  const isBusy = stage.sending || isSending;
  return {
    gifts,
    emptyText,
    gift,
    recipients,
    receiverUids,
    areAllChosen: recipients.length > 0 && receiverUids.length === recipients.length,
    isBusy,
    isBlocked: isBusy || !gift || isGiftLocked(gift) || receiverUids.length === 0,
  };
}
