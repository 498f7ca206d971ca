/*
 * Renders one team in the list as a compact pressable card, with logo, name, heat, industry,
 * introduction and member count. The introduction scrolls sideways within its line, under a fade
 * at its right edge. The row keeps no state: a press hands the team's id to the caller, and the
 * position in the list settles the colour of the heat tag.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { PlatformTeam } from '@/features/teams/records';
import { FittedText } from '@/ui/fitted-text';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { Team } from '../kit';
import { IconLine } from '../pieces/icon-line';
import { TEAM_HEAT_TAG_COLORS } from '../tables';
import { CompactTeamLogo } from '../team-logo';
import { formatTeamHeat } from '../texts';

/** The introduction fades out where it can be pushed on, instead of ending in half a character. */
const FADE = { colors: ['#FFFFFF00', '#FFFFFF'], start: { x: 0, y: 0 }, end: { x: 1, y: 0 } } as const;

/**
 * The place counts from 0 within the rows on show, so it starts again on another page of the list.
 * The handler takes the id, which lets the list pass one function to all rows.
 */
type TeamListRowProps = { team: PlatformTeam; place: number; onPress: (teamId: number) => void };

/**
 * The memo compares team, place and onPress, so a handler made anew at each render of the list
 * would undo it. The place also stands in as the logo's seed when the id is 0. Unknown member
 * numbers show as a dash, but a real 0 stays: a count of 0 with no limit reads 0 / —.
 */
export const TeamListRow = memo(function TeamListRow({ team, place, onPress }: TeamListRowProps) {
  // The label is built just when there is heat to show; otherwise the empty result is passed on,
  // so the prefix does not stand alone.
  const heat = formatTeamHeat(team);
  // The remainder keeps the index inside the table for a list of any length: with three colours,
  // places 0 to 4 would take 0, 1, 2, 0, 1. The colour belongs to the place, so a team changes
  // colour when sorting moves it, and it says nothing of how high the heat is.
  const heatColor = TEAM_HEAT_TAG_COLORS[place % TEAM_HEAT_TAG_COLORS.length];
  return (
    <Team.Card style={styles.row} onPress={() => onPress(team.id)}>
      <CompactTeamLogo uri={team.logo} seed={team.id || place} />
      <View style={styles.facts}>
        <View style={[styles.line, styles.nameLine]}>
          <Text numberOfLines={1} style={styles.name}>
            {team.name}
          </Text>
          <IconLine
            bold
            icon="fire"
            text={heat && `热度 ${heat}`}
            color="#FFFFFF"
            size={10}
            style={[styles.heat, { backgroundColor: heatColor }]}
          />
        </View>
        <View style={styles.line}>
          <Text style={styles.badge}>ID</Text>
          <Text style={styles.small}>{team.id}</Text>
        </View>
        {!!team.industry && (
          <Text numberOfLines={1} style={styles.small}>
            所属行业 · {team.industry}
          </Text>
        )}
        <View style={styles.line}>
          <View style={styles.intro}>
            <ScrollView
              horizontal
              tabIndex={0}
              showsHorizontalScrollIndicator={false}
              contentContainerStyle={styles.introEnd}
            >
              <Text numberOfLines={1} style={styles.small}>
                {team.intro || '欢迎了解我们的战队'}
              </Text>
            </ScrollView>
            <View style={styles.fade}>
              <LinearGradient {...FADE} style={StyleSheet.absoluteFill} />
            </View>
          </View>
          <IconLine
            icon="account-outline"
            text={`${team.member_count ?? '—'} / ${team.member_limit ?? '—'}`}
            color={TournamentColors.textMuted}
            size={11}
          />
        </View>
      </View>
      <View style={styles.side}>
        <View style={styles.chip}>
          <FittedText minimumFontScale={0.6} style={styles.chipLabel}>
            查看详情
          </FittedText>
          <MaterialCommunityIcons name="chevron-right" size={14} color={TournamentColors.accent} />
        </View>
      </View>
    </Team.Card>
  );
});

/**
 * Some sizes depend on each other. The introduction's end padding of 16 equals the width of the
 * fade, so its last character can be scrolled clear of it; widen one and the other must follow.
 * The fade lies on top of the scroll view and lets touches through, or a swipe begun there would
 * not move the text. The name is held to 122 and may shrink, and its line can wrap, so the heat
 * tag drops below instead of squeezing out. The side column of 86 has to hold the chip of 82.
 */
const styles = StyleSheet.create({
  row: { minHeight: 61, flexDirection: 'row', alignItems: 'center', gap: 0, padding: 10 },
  facts: { flex: 1, gap: 3, marginLeft: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  nameLine: { flexWrap: 'wrap', rowGap: 0 },
  name: { ...TEXT.label, flexShrink: 1, maxWidth: 122, color: TournamentColors.text, fontWeight: '800' },
  heat: { minWidth: 68, height: 17, justifyContent: 'center', paddingHorizontal: 5, borderRadius: 9 },
  badge: {
    ...TEXT.tiny,
    paddingHorizontal: 4,
    borderRadius: 4,
    backgroundColor: TournamentColors.accentSoft,
    color: TournamentColors.accent,
    fontWeight: '800',
  },
  small: { ...TEXT.caption, color: TournamentColors.textMuted },
  intro: { width: 118, flexShrink: 1 },
  introEnd: { paddingRight: 16 },
  fade: { position: 'absolute', right: 0, width: 16, height: '100%', pointerEvents: 'none' },
  side: { width: 86, alignItems: 'flex-end' },
  chip: {
    width: 82,
    height: 25,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingLeft: 4,
    borderRadius: 13,
    backgroundColor: TournamentColors.accentSoft,
  },
  chipLabel: { ...TEXT.note, flexShrink: 1, color: TournamentColors.accent, fontWeight: '700' },
});
