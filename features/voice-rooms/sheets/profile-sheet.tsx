import { LinearGradient } from 'expo-linear-gradient';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { UserAppearanceBadges, UserAppearancePendant } from '@/ui/people/appearance-badges';
import { copyTalvoId } from '@/ui/people/copy-talvo-id';
import { UserLevelIcon } from '@/ui/people/level-icon';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { getUserBadges } from '../badges';
import { getRightsOver } from '../room/roles';
import { RoomAvatar, RoomIcon, RoomTag } from '../room/room-kit';
import { VOICE_ROOM_COLORS as COLORS, resolveAssetUrl } from '../room/rules';
import { Sheet } from '../room/sheet';
import { type KnownPerson, usePerson, useRoom, useVisit } from '../room/visit';
import { ProfileActions } from './profile-actions';
import { CloseButton, sheetStyles } from './sheet-parts';

const CLOSE_LABEL = '关闭用户资料';

/** Stands at once with what the room knows of the person, and fills in when the profile comes. */
export function ProfileSheet({ profileUid }: { profileUid: string }) {
  const { layers } = useVisit();
  const known = usePerson(profileUid);
  const { profileRecord, load } = known;
  useEffect(load, [load]);

  const snapshot = useRoom((state) => state.snapshot);
  const roles = useRoom((state) => state.roles);
  const rights = getRightsOver(profileUid, snapshot, roles);
  const { profileSeat, profileMember, isHost } = rights;
  const person = {
    uid: profileUid,
    nickname: profileRecord?.nickname || profileSeat?.nickname || profileMember?.nickname || '',
    avatar: profileRecord?.avatar || profileSeat?.avatar || profileMember?.avatar || '',
    appearance: profileRecord?.appearance ?? profileMember?.appearance ?? profileSeat?.appearance ?? null,
  };

  function openFullProfile() {
    layers.close();
    openRoute({ pathname: '/home/user-profile', params: { id: profileUid } });
  }

  return (
    <Sheet label={person.nickname || profileUid} closeLabel={CLOSE_LABEL} style={styles.sheet}>
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
        <View style={styles.cover}>
          <Picture source={resolveAssetUrl(profileRecord?.bg_img)} standIn={null} style={StyleSheet.absoluteFill} />
          <LinearGradient colors={['rgba(11, 18, 51, 0.2)', COLORS.surface]} style={StyleSheet.absoluteFill} />
        </View>
        <Press accessibilityLabel="查看个人资料" onPress={openFullProfile}>
          <RoomAvatar person={person} size={96} icon="account" />
        </Press>
        <View style={[styles.line, styles.nameLine]}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
            {person.nickname || profileUid}
          </Text>
          {profileRecord?.sex === 1 && <RoomIcon name="gender-male" size={17} color={COLORS.cyan} />}
          {profileRecord?.sex === 2 && <RoomIcon name="gender-female" size={17} color={COLORS.pink} />}
        </View>
        <View style={[styles.line, styles.badges]}>
          {getUserBadges({ ...profileMember, ...profileRecord?.sent }).map((badge) => (
            <RoomTag key={badge} text={badge} />
          ))}
          <UserAppearanceBadges user={person} size="normal" maxCount={3} />
          <UserAppearancePendant user={person} />
          <UserLevelIcon level={profileRecord?.lv || profileMember?.lv || profileSeat?.lv} size="normal" />
          {isHost && <RoomTag text="主持" />}
        </View>
        <View style={styles.line}>
          <Text style={sheetStyles.hint}>Talvo号：{profileRecord?.talvo_id}</Text>
          {!!profileRecord?.talvo_id && (
            <Press
              accessibilityLabel="复制Talvo号"
              style={styles.copy}
              onPress={() => void copyTalvoId(profileRecord.talvo_id)}
            >
              <RoomIcon name="content-copy" size={13} color={COLORS.muted} />
            </Press>
          )}
        </View>
        <Text numberOfLines={2} style={styles.introduction}>
          {profileRecord && (profileRecord.dec || '这位用户暂未填写个人简介')}
        </Text>
        <GiftGallery {...known} />
        <ProfileActions person={person} known={known} rights={rights} />
      </ScrollView>
      <CloseButton label={CLOSE_LABEL} style={styles.close} />
    </Sheet>
  );
}

function GiftGallery({ profileRecord, isLoading }: KnownPerson) {
  const pictures = profileRecord?.giftlog ?? [];
  return (
    <View style={styles.gallery}>
      <View style={sheetStyles.fill}>
        <Text style={styles.galleryTitle}>礼物图鉴</Text>
        <Text style={sheetStyles.hint}>{isLoading ? '正在加载' : `点亮 ${pictures.length} 个礼物`}</Text>
      </View>
      {pictures.slice(0, 3).map((picture, place) => (
        <Picture
          key={place}
          source={resolveAssetUrl(picture)}
          contentFit="contain"
          standIn={<RoomIcon name="gift" size={20} color={COLORS.gold} />}
          style={styles.gift}
        />
      ))}
      <RoomIcon name="chevron-right" size={18} color={COLORS.muted} />
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: { height: '70%' },
  content: { alignItems: 'center', gap: 6, paddingTop: 44, paddingBottom: 20, paddingHorizontal: 16 },
  cover: { position: 'absolute', top: 0, right: 0, left: 0, height: 150, backgroundColor: '#27348A' },
  close: { position: 'absolute', top: 12, right: 12 },
  line: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  nameLine: { marginTop: 8 },
  name: { flexShrink: 1, color: COLORS.ink, fontSize: 19, lineHeight: 26, fontWeight: '800' },
  // As large as a finger, without moving the line.
  copy: { margin: -14, padding: 14 },
  badges: { minHeight: 22, flexWrap: 'wrap' },
  introduction: { ...TEXT.small, minHeight: 38, color: '#C9D2EE', textAlign: 'center' },
  gallery: {
    height: 62,
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginBottom: 14,
    paddingHorizontal: 14,
    borderRadius: 14,
    backgroundColor: COLORS.surfaceRaised,
  },
  galleryTitle: { ...TEXT.body, color: COLORS.ink, fontWeight: '800' },
  gift: { width: 36, height: 36 },
});
