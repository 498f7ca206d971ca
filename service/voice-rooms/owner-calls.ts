import { type Asked, Refusal, fileAddress, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { ROOM } from './paths.ts';
import { roomRecord, showRoom } from './records.ts';
import { requireOwner } from './rights.ts';
import { type Looks, type Revision, type Room, backgrounds, roomTypes } from './rooms.ts';

const LONGEST_TITLE = 20;
const LONGEST_NOTICE = 300;

function readLooks(asked: Asked): Looks {
  const looks = { title: text(asked.title), notice: text(asked.title_sub), image: fileAddress(asked.image) };
  if (!looks.title) throw new Refusal('请输入房间名称');
  if (looks.title.length > LONGEST_TITLE) throw new Refusal(`房间名称不能超过${LONGEST_TITLE}个字`);
  if (!looks.notice) throw new Refusal('请输入房间公告');
  if (looks.notice.length > LONGEST_NOTICE) throw new Refusal(`房间公告不能超过${LONGEST_NOTICE}个字`);
  if (!looks.image) throw new Refusal('请上传房间封面');
  return looks;
}

const revisionRecord = ({ id, title, notice, image, status, reason, at }: Revision) => ({
  id,
  title,
  title_sub: notice,
  image,
  status,
  reject_reason: reason,
  created_at: at,
});

/** Applying for a room, changing it, and going live. */
export function ownerCalls({ signedIn }: Calls, { clock, live, voiceRooms }: World) {
  /** What the platform is still looking at. */
  function underReview(room: Room) {
    if (!voiceRooms.isApproved(room)) return 'create';
    return room.revision?.status === 'pending' ? 'profile' : null;
  }

  const stateOf = (room: Room) => (underReview(room) ? 'pending' : 'approved');

  function ownReviewedRoom({ room_id }: Asked, me: Person) {
    const room = whole(room_id) ? voiceRooms.find(room_id) : voiceRooms.ownedBy(me);
    if (!room) throw new Refusal('你还没有语聊房');
    requireOwner(room, me);
    const review = underReview(room);
    if (review) throw new Refusal(review === 'profile' ? '房间资料审核中，请耐心等待' : '房间审核中，请耐心等待');
    return room;
  }

  signedIn.post(`${ROOM}/create-options`, () => ({ room_types: roomTypes, backgrounds }));

  signedIn.post(`${ROOM}/create`, (asked, me) => {
    if (voiceRooms.ownedBy(me)) throw new Refusal('你已经申请过语聊房了');
    const type = roomTypes.find(({ id }) => id === whole(asked.room_type_id));
    const background = backgrounds.find(({ id }) => id === whole(asked.background_id));
    if (!type) throw new Refusal('请选择房间类别');
    if (!background) throw new Refusal('请选择房间背景');
    const { id } = voiceRooms.add({
      ...readLooks(asked),
      owner: me,
      type: type.title,
      background: background.image,
      appliedAt: clock.now(),
    });
    return { state: 'pending', room_id: id };
  });

  signedIn.post(`${ROOM}/start-status`, (_, me) => {
    const room = voiceRooms.ownedBy(me);
    return room ? { state: stateOf(room), pending_type: underReview(room), room_id: room.id } : { state: 'none' };
  });

  signedIn.post(`${ROOM}/start`, (asked, me) => {
    const room = ownReviewedRoom(asked, me);
    room.isLive = true;
    showRoom(live, room);
    return { state: 'approved', room_id: room.id, open: 1 };
  });

  signedIn.post(`${ROOM}/manage`, (_, me) => {
    const room = voiceRooms.ownedBy(me);
    if (!room) return { state: 'none', room: null };
    const latest = room.revision && revisionRecord(room.revision);
    return {
      state: stateOf(room),
      room: {
        ...roomRecord(room),
        image_key: room.image,
        status: voiceRooms.isApproved(room) ? 1 : 0,
        can_edit: !room.isLive && !underReview(room),
      },
      pending_revision: latest?.status === 'pending' ? latest : null,
      latest_revision: latest,
    };
  });

  signedIn.post(`${ROOM}/submit-revision`, (asked, me) => {
    const room = ownReviewedRoom(asked, me);
    if (room.isLive) throw new Refusal('请先关闭房间后再修改资料');
    room.revision = {
      ...readLooks(asked),
      id: voiceRooms.nextNumber(),
      status: 'pending',
      reason: '',
      at: clock.now(),
    };
    return { revision_id: room.revision.id, room_id: room.id, status: 'pending' };
  });
}
