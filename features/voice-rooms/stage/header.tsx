import { useIsFocused } from 'expo-router';
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { Marquee } from '@/ui/marquee';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { readRoomPerson } from '../records';
import { DEEP_PINK, GLASS, RoomAvatar, RoomIcon, centred } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS } from '../room/rules';
import { getRoomTitle, usePerson, useRoom, useVisit } from '../room/visit';

const ROOM_TITLE_LINE_HEIGHT = 18;
const NOBODY = readRoomPerson({});

export const RoomHeader = memo(function RoomHeader() {
  const { layers } = useVisit();
  const isRoomManager = useRoom(({ roles }) => roles.isRoomManager);
  return (
    <View style={styles.header}>
      <RoomIdentity />
      <View style={styles.spacer} />
      <AudienceButton />
      {isRoomManager && <QueueButton />}
      <Press
        accessibilityLabel="打开房间操作菜单"
        hitSlop={6}
        style={styles.menu}
        onPress={() => layers.show({ roomMenuOpen: true })}
      >
        <RoomIcon name="dots-vertical" size={20} />
      </Press>
    </View>
  );
});

function RoomIdentity() {
  const title = useRoom(getRoomTitle);
  const number = useRoom(({ snapshot }) => snapshot.room_code || snapshot.room_id);
  const picture = useRoom(({ detail, snapshot }) => detail?.image || snapshot.image);
  const owner = useRoom(({ roles }) => roles.roomOwner) ?? NOBODY;
  const ownerUid = useRoom(({ roles }) => (roles.isRoomOwner ? '' : roles.ownerUid));
  return (
    <View style={styles.identity}>
      <RoomAvatar person={{ ...owner, avatar: owner.avatar || picture }} size={32} icon="microphone" />
      <View style={styles.names}>
        <RoomTitleMarquee title={title} />
        <Marquee text={`ID ${number}`} height={styles.number.lineHeight} textStyle={styles.number} />
      </View>
      {!!ownerUid && <FollowButton key={ownerUid} ownerUid={ownerUid} />}
    </View>
  );
}

const RoomTitleMarquee = ({ title }: { title: string }) => (
  <Marquee text={title} height={ROOM_TITLE_LINE_HEIGHT} textStyle={styles.title} />
);

function FollowButton({ ownerUid }: { ownerUid: string }) {
  const { profileRecord: ownerProfile, isFollowing, mayFollow, load, toggleFollowMember } = usePerson(ownerUid);
  const isFollowed = !!ownerProfile?.is_follow;

  // A screen that lay over the room may have followed the owner meanwhile.
  const isInView = useIsFocused();
  useEffect(() => {
    if (isInView) load();
  }, [isInView, load]);

  const label = isFollowed ? '已关注' : '关注';
  return (
    <Press
      accessibilityLabel={isFollowed ? '取消关注房主' : '关注房主'}
      disabled={!mayFollow}
      hitSlop={6}
      style={[styles.follow, isFollowed && styles.followed]}
      onPress={() => void toggleFollowMember()}
    >
      <RoomIcon name={isFollowed ? 'heart' : 'heart-outline'} size={11} />
      <Text style={styles.small}>{isFollowing ? '...' : label}</Text>
    </Press>
  );
}

function AudienceButton() {
  const { layers } = useVisit();
  const members = useRoom(({ snapshot }) => snapshot.members);
  return (
    <Press
      accessibilityLabel={`查看在线用户，共${members.length}人`}
      hitSlop={6}
      style={styles.audience}
      onPress={() => layers.show({ audienceOpen: true })}
    >
      {members.slice(0, 3).map((member, place) => (
        <View key={place} style={styles.overlapped}>
          <RoomAvatar person={member} size={25} />
        </View>
      ))}
      <View style={styles.count}>
        <Text style={styles.small}>{members.length}</Text>
      </View>
    </Press>
  );
}

function QueueButton() {
  const { commands } = useVisit();
  const waiting = useRoom(({ snapshot }) => snapshot.boss_queue.length);
  return (
    <Press
      accessibilityLabel={`打开排麦列表，当前${waiting}人排麦`}
      hitSlop={6}
      style={styles.queue}
      onPress={commands.openBossQueue}
    >
      <Text style={styles.small}>排麦</Text>
      {waiting > 0 && (
        <View style={styles.badge}>
          <Text style={styles.badgeText}>{waiting}</Text>
        </View>
      )}
    </Press>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: 68, flexDirection: 'row', alignItems: 'center', gap: 5, paddingHorizontal: 12 },
  identity: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    padding: 5,
    paddingRight: 7,
    borderRadius: 22,
    backgroundColor: GLASS,
  },
  names: { width: 75, flexShrink: 1 },
  title: { color: COLORS.ink, fontSize: 13, lineHeight: ROOM_TITLE_LINE_HEIGHT, fontWeight: '800' },
  number: { ...TEXT.tiny, color: COLORS.muted },
  follow: {
    ...centred,
    minWidth: 54,
    height: 26,
    flexDirection: 'row',
    gap: 2,
    paddingHorizontal: 4,
    borderRadius: 13,
    backgroundColor: DEEP_PINK,
  },
  followed: { backgroundColor: 'rgba(255, 255, 255, 0.16)' },
  small: { color: COLORS.ink, fontSize: 11, fontWeight: '700' },
  spacer: { flexGrow: 1, marginLeft: -5 },
  audience: { flexDirection: 'row', alignItems: 'center' },
  overlapped: { marginRight: -8 },
  count: { ...centred, minWidth: 27, height: 27, paddingHorizontal: 4, borderRadius: 14, backgroundColor: '#1A2352' },
  queue: { ...centred, height: 28, paddingHorizontal: 8, borderRadius: 14, backgroundColor: COLORS.blue },
  badge: {
    ...centred,
    position: 'absolute',
    top: -6,
    right: -4,
    minWidth: 15,
    paddingHorizontal: 3,
    borderRadius: 8,
    backgroundColor: '#F0476F',
  },
  badgeText: { ...TEXT.tiny, color: COLORS.ink, fontWeight: '800' },
  menu: { ...centred, width: 30, height: 30, borderRadius: 15, backgroundColor: GLASS },
});
