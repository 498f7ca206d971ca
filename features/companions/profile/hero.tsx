import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { clampNumber } from '@/core/clamp';
import { GOLD, texts } from '@/features/orders/texts';
import { Dark } from '@/ui/kits';
import { Marquee } from '@/ui/marquee';
import { PreviewableImage } from '@/ui/media/image-preview';
import { UserAppearancePendant } from '@/ui/people/appearance-badges';
import { UserAppearance } from '@/ui/people/avatar-frame';
import { copyTalvoId } from '@/ui/people/copy-talvo-id';
import { UserLevelIcon } from '@/ui/people/level-icon';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { GROUND } from '../colors';
import { Counts, Tag } from './pieces';
import type { HomeUserProfile } from './records';

type HeroProps = { profile: HomeUserProfile; isFollowRunning: boolean; onFollow: () => void };

const COMPACT_BELOW = 430;

/** Lies behind the top of the page and fades into its ground. */
export const Cover = ({ uri, height }: { uri: string; height: number }) => (
  <View style={[styles.cover, { height }]}>
    <PreviewableImage uri={uri} accessibilityLabel="查看主页背景大图" style={StyleSheet.absoluteFill} />
    <View style={styles.coverShade}>
      <LinearGradient
        colors={['rgba(5, 10, 24, 0.12)', 'rgba(5, 10, 24, 0.6)', GROUND]}
        locations={[0, 0.55, 1]}
        style={StyleSheet.absoluteFill}
      />
    </View>
  </View>
);

/** Who this is: avatar, name, badges, number, tags and counts. */
export function Hero({ profile, isFollowRunning, onFollow }: HeroProps) {
  const { width } = useWindowDimensions();
  return (
    <>
      <View style={styles.identity}>
        <Dark.Card style={[styles.followCard, { width: clampNumber(Math.round(0.34 * width), 112, 132) }]}>
          <UserAppearance
            previewable
            user={profile.user}
            avatar={profile.avatar}
            size={67}
            accessibilityLabel="查看用户头像大图"
            fallback={<Ionicons name="person" size={34} color={Dark.skin.muted} style={styles.noAvatar} />}
          />
          <Dark.Button
            isSmall
            look={profile.followed ? 'soft' : 'main'}
            icon={profile.followed ? 'check' : 'plus'}
            label={profile.followed ? '已关注' : '关注'}
            busy={isFollowRunning && '...'}
            style={styles.follow}
            onPress={onFollow}
          />
        </Dark.Card>
        <View style={styles.names}>
          <Marquee text={profile.nickname} height={34} textStyle={texts.heroTitle} />
          <Badges {...profile} />
          <Meta {...profile} />
        </View>
      </View>
      {profile.tags.length > 0 && (
        <View style={styles.row}>
          <Text style={texts.support}>个性标签：</Text>
          {profile.tags.map((tag, index) => (
            <Tag key={index} text={tag} size="caption" />
          ))}
        </View>
      )}
      {profile.counts.length > 0 && <Counts counts={profile.counts} compact={width < COMPACT_BELOW} />}
    </>
  );
}

const Badges = ({ isFemale, vip, level, user }: HomeUserProfile) => (
  <View style={styles.row}>
    {isFemale !== null && (
      <View
        accessibilityRole="image"
        accessibilityLabel={isFemale ? '女' : '男'}
        style={[styles.badge, { backgroundColor: isFemale ? '#F0569E' : '#3D8BFF' }]}
      >
        <Ionicons name={isFemale ? 'female' : 'male'} size={13} color="#FFFFFF" />
      </View>
    )}
    {vip !== '' && (
      <View style={[styles.badge, styles.vip]}>
        <Text style={[texts.caption, styles.vipText]}>{vip}</Text>
      </View>
    )}
    <UserLevelIcon level={level} size="normal" />
    <UserAppearancePendant user={user} />
  </View>
);

const Meta = ({ isOnline, talvoId }: HomeUserProfile) => (
  <View style={styles.row}>
    {isOnline !== null && (
      <>
        <View style={[styles.dot, { backgroundColor: presenceColor(isOnline) }]} />
        <Text style={[texts.support, { color: presenceColor(isOnline) }]}>{isOnline ? '在线' : '离线'}</Text>
      </>
    )}
    <Text style={texts.support}>{`Talvo号：${talvoId}`}</Text>
    {talvoId !== '' && (
      <Press accessibilityLabel="复制Talvo号" style={styles.copy} onPress={() => copyTalvoId(talvoId)}>
        <Ionicons name="copy-outline" size={15} color={Dark.skin.muted} />
      </Press>
    )}
  </View>
);

const presenceColor = (isOnline: boolean) => (isOnline ? '#4ADE80' : Dark.skin.muted);

const styles = StyleSheet.create({
  cover: { position: 'absolute', top: 0, right: 0, left: 0 },
  coverShade: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  identity: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  followCard: { alignItems: 'center' },
  noAvatar: { margin: 'auto' },
  follow: { alignSelf: 'stretch' },
  names: { flex: 1, minWidth: 0, gap: 8 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  badge: { minHeight: 20, justifyContent: 'center', paddingHorizontal: 7, borderRadius: 10 },
  vip: { backgroundColor: GOLD },
  vipText: { color: '#4A2C00' },
  // As high as a finger, without moving what stands around it.
  copy: { margin: -14, padding: 14 },
  dot: { width: 7, height: 7, borderRadius: 4 },
});
