import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { Href } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { UserAppearancePendant } from '@/ui/people/appearance-badges';
import { UserAppearance } from '@/ui/people/avatar-frame';
import { copyTalvoId } from '@/ui/people/copy-talvo-id';
import { UserLevelIcon } from '@/ui/people/level-icon';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { PLATE_COLOR, tabStyles } from './look';
import type { Profile } from './profile';

type PartProps = { user: Profile; onOpen: (href: Href) => void };

export function ProfileCard({ user, frame, onOpen }: PartProps & { frame: string }) {
  return (
    <>
      <View style={styles.head}>
        <UserAppearance
          user={user}
          avatarFrame={frame}
          size={78}
          fallback={
            <View style={[styles.noAvatar, tabStyles.centred]}>
              <MaterialCommunityIcons name="account" size={46} color={HOME_COLORS.primaryEnd} />
            </View>
          }
        />
        <View style={styles.facts}>
          <NameRow user={user} onOpen={onOpen} />
          <NumberRow user={user} onOpen={onOpen} />
          <View style={styles.row}>
            <Text numberOfLines={1} style={[styles.pill, styles.wealth]}>{`财富 ${user.wealth}`}</Text>
            <Text numberOfLines={1} style={[styles.pill, styles.charm]}>{`魅力 ${user.charm}`}</Text>
          </View>
        </View>
      </View>
      <Stats user={user} onOpen={onOpen} />
    </>
  );
}

function NameRow({ user, onOpen }: PartProps) {
  return (
    <View style={[styles.row, styles.nameRow]}>
      <Text numberOfLines={1} style={styles.name}>
        {user.nickname}
      </Text>
      <View style={[styles.row, styles.badges]}>
        <MaterialCommunityIcons
          name={user.isFemale ? 'gender-female' : 'gender-male'}
          size={16}
          color={user.isFemale ? '#F0569F' : '#3D8BF2'}
        />
        {user.vip !== '' && <Text style={styles.vip}>{user.vip}</Text>}
        {user.level > 0 && (
          <Press accessibilityLabel="查看等级明细" style={styles.target} onPress={() => onOpen('/me/experience-log')}>
            <UserLevelIcon level={user.level} size="normal" />
          </Press>
        )}
        <UserAppearancePendant user={user} />
      </View>
    </View>
  );
}

function NumberRow({ user: { talvoId }, onOpen }: PartProps) {
  return (
    <View style={styles.row}>
      <Text numberOfLines={1} style={styles.note}>{`Talvo号：${talvoId}`}</Text>
      {talvoId !== '' && (
        <Press accessibilityLabel="复制Talvo号" style={styles.target} onPress={() => void copyTalvoId(talvoId)}>
          <MaterialCommunityIcons name="content-copy" size={15} color={HOME_COLORS.secondary} />
        </Press>
      )}
      <Press accessibilityLabel="编辑资料" style={[styles.target, styles.atEnd]} onPress={() => onOpen('/me/edit')}>
        <View style={[styles.edit, tabStyles.centred]}>
          <MaterialCommunityIcons name="pencil" size={15} color={HOME_COLORS.primary} />
        </View>
      </Press>
    </View>
  );
}

function Stats({ user, onOpen }: PartProps) {
  const stats: [label: string, value: string, href: Href][] = [
    ['关注', user.follows, { pathname: '/me/follows', params: { type: 'follow' } }],
    ['粉丝', user.fans, { pathname: '/me/follows', params: { type: 'fans' } }],
    ['获赞', user.likes, { pathname: '/messages/detail', params: { type: 1, title: '我的获赞' } }],
  ];
  return (
    <View style={styles.stats}>
      {stats.map(([label, value, href]) => (
        <Press key={label} style={styles.stat} onPress={() => onOpen(href)}>
          <Text numberOfLines={1} style={styles.name}>
            {value}
          </Text>
          <Text style={styles.note}>{label}</Text>
        </Press>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 12 },
  noAvatar: { flex: 1, backgroundColor: PLATE_COLOR },
  facts: { flex: 1, minWidth: 0, gap: 2 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  // Where the line is too short for both, the badges go under the name instead of cutting it.
  nameRow: { flexWrap: 'wrap', rowGap: 0 },
  badges: { minHeight: 29, gap: 4 },
  name: { ...TEXT.heading, flexShrink: 1, color: HOME_COLORS.text, fontWeight: '800' },
  vip: { ...TEXT.caption, color: '#B9770E', fontWeight: '900', fontStyle: 'italic' },
  note: { ...TEXT.note, flexShrink: 1, color: HOME_COLORS.secondary },
  edit: { width: 28, height: 28, borderRadius: 14, backgroundColor: PLATE_COLOR },
  // Wider than what is seen of it, and moving nothing: a browser knows no `hitSlop`.
  target: { margin: -10, padding: 10 },
  atEnd: { marginLeft: 'auto' },
  pill: {
    flexShrink: 1,
    paddingHorizontal: 9,
    borderRadius: 11,
    overflow: 'hidden',
    fontSize: 11,
    lineHeight: 22,
    fontWeight: '700',
  },
  wealth: { color: '#A5650A', backgroundColor: '#FFF3DC' },
  charm: { color: '#C2377F', backgroundColor: '#FFE9F4' },
  stats: { flexDirection: 'row', paddingTop: 10, borderTopWidth: 1, borderTopColor: HOME_COLORS.muted },
  stat: { flex: 1, alignItems: 'center' },
});
