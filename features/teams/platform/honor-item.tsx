/*
 * Renders one confirmed tournament result of a team as a card: trophy, names, placement, date and
 * the squad's players. The rank decides both the colours and the wording, and missing texts are
 * replaced by fallbacks or left out. The players are drawn by a second component, which is skipped
 * when the honor has no members.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { dateText, readTime } from '@/core/time';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import type { PlatformTeamHonor } from '../records';
import { Team } from './kit';
import { resolveTeamPicture } from './team-logo';

/**
 * Limits the pictures, not the names beside them.
 */
const MOST_AVATARS = 5;

/**
 * Both looks carry a text colour and a background, because the placement label takes the whole
 * object as a style while the trophy plate and icon take one colour each.
 */
const PLACED = { color: '#9A5A09', backgroundColor: '#FFF4DB' };
const TOOK_PART = { color: TournamentColors.accentStrong, backgroundColor: TournamentColors.accentSoft };

/**
 * A value that can't be read as a time gives an empty string, and the card then drops the whole
 * date label instead of showing a bare suffix.
 */
function formatConfirmedAt(value: number): string {
  const date = readTime(value);
  return date ? dateText(date) : '';
}

/**
 * Memoised on the honor object, so adding a page of rows need not render the cards whose objects
 * stay the same. An honor changed in place would not show.
 */
export const HonorItem = memo(function HonorItem({ honor }: { honor: PlatformTeamHonor }) {
  const { comp_name, category_name, squad_name, placement_rank, members } = honor;
  // Ranks count from 1. A rank of 3 gives the gold look and 第3名, while 0 or less means taking part
  // without a place; the label below repeats this test and has to agree with it.
  const look = placement_rank > 0 ? PLACED : TOOK_PART;
  const confirmedAt = formatConfirmedAt(honor.confirmed_at);
  return (
    <Team.Card style={styles.item}>
      <View style={[styles.plate, { backgroundColor: look.backgroundColor }]}>
        <MaterialCommunityIcons name="trophy" size={24} color={look.color} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.title}>
          {comp_name || '未命名赛事'}
        </Text>
        <Text numberOfLines={1} style={styles.detail}>
          {[category_name, squad_name].filter(Boolean).join(' · ') || '参赛小队'}
        </Text>
        <View style={styles.row}>
          <Text style={[styles.placement, look]}>{placement_rank > 0 ? `第${placement_rank}名` : '已确认参赛'}</Text>
          {!!confirmedAt && <Text style={styles.detail}>{confirmedAt}确认</Text>}
        </View>
        {members.length > 0 && <Players players={members} />}
      </View>
    </Team.Card>
  );
});

/**
 * With seven players it draws five avatars but joins all seven names, cut to one line. Array.from
 * splits by code point, so a nickname that begins with an emoji outside the basic plane is not cut
 * in half, and an empty one gives a question mark. Empty nicknames are left out of the joined
 * names, so no doubled separators appear. The position serves as the key because the avatars hold
 * no state of their own here.
 */
const Players = ({ players }: { players: PlatformTeamHonor['members'] }) => (
  <View style={styles.row}>
    <View style={styles.avatars}>
      {players.slice(0, MOST_AVATARS).map(({ avatar, nickname }, place) => (
        <Picture
          key={place}
          source={resolveTeamPicture(avatar)}
          standIn={<Text style={styles.initial}>{Array.from(nickname)[0] ?? '?'}</Text>}
          style={styles.avatar}
        />
      ))}
    </View>
    <Text numberOfLines={1} style={styles.detail}>
      {players
        .map(({ nickname }) => nickname)
        .filter(Boolean)
        .join('、')}
    </Text>
  </View>
);

/**
 * Avatars are 26 wide and overlap by 6, so five take 4 × 20 + 26 = 106. The negative margin of the
 * last one would pull the names over it; the paddingRight of 6 on avatars gives that room back.
 * The border in the surface colour keeps overlapping pictures apart.
 */
const styles = StyleSheet.create({
  item: { flexDirection: 'row', gap: 12 },
  plate: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 14 },
  texts: { flex: 1, gap: 3 },
  title: { ...TEXT.label, color: TournamentColors.text, fontWeight: '800' },
  detail: { ...TEXT.note, flexShrink: 1, color: TournamentColors.textMuted },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, marginTop: 4 },
  placement: { paddingHorizontal: 8, borderRadius: 6, fontSize: 12, lineHeight: 22, fontWeight: '700' },
  avatars: { flexDirection: 'row', paddingRight: 6 },
  avatar: {
    width: 26,
    height: 26,
    marginRight: -6,
    borderWidth: 1.5,
    borderColor: TournamentColors.surface,
    borderRadius: 13,
    backgroundColor: TournamentColors.accentSoft,
  },
  initial: { ...TEXT.caption, color: TournamentColors.accentStrong, fontWeight: '700' },
});
