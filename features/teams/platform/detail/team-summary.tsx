import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ReadablePress } from '@/features/teams/readable-press';
import { type PlatformTeam, isApproved } from '@/features/teams/records';
import { FittedText } from '@/ui/fitted-text';
import { ImagePreviewModal } from '@/ui/media/image-preview';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors, TournamentShadow } from '@/ui/tokens';

import { Team } from '../kit';
import { IconLine } from '../pieces/icon-line';
import { ReviewNotice } from '../pieces/review-notice';
import { TeamLogo, resolveTeamPicture } from '../team-logo';
import { formatTeamHeat, formatTeamRegion, formatTeamReview } from '../texts';

/**
 * Fixed words, the same for every team. Each serves as its own React key, so they must stay
 * distinct.
 */
const MOTTOS = ['团结', '热血', '进取', '永不言弃'];
/**
 * Shared by the region line, which takes a colour as a prop, and the fact style, so that the lines
 * match on the dark gradient.
 */
const PALE = '#C5C9EE';

/** All that stands above the tabs of a team. */
export const TeamSummary = memo(function TeamSummary({ team }: { team: PlatformTeam }) {
  // The counts fall back with ??, so a real 0 is shown as 0 and only a missing one becomes a dash:
  // 12 members without a limit read "12/—". The rating uses ||, so any falsy rating becomes a
  // dash.
  return (
    <>
      <Hero team={team} />
      {!isApproved(team) && <ReviewNotice {...formatTeamReview(team)} />}
      <Team.Card style={styles.figures}>
        <Figure label="成员人数" value={`${team.member_count ?? '—'}/${team.member_limit ?? '—'}`} />
        <Figure label="战队评级" value={team.rating || '—'} color={TournamentColors.accent} />
        <Figure label="历史战绩" value={team.match_count ?? '—'} />
        <Figure label="成立天数" value={team.created_days ?? '—'} />
      </Team.Card>
      <Team.Card style={styles.announcement}>
        <IconLine bold icon="bullhorn-outline" text="战队公告" color={TournamentColors.accent} size={13} />
        <Text numberOfLines={1} style={styles.announcementText}>
          {team.announcement || '欢迎加入战队，一起参与赛事'}
        </Text>
        <MaterialCommunityIcons name="chevron-right" size={18} color={TournamentColors.textSoft} />
      </Team.Card>
    </>
  );
});

/**
 * The banner with the logo, name, heat, id, intro and region; the industry's line is left out when
 * the team has none. Pressing the logo opens its preview.
 */
function Hero({ team }: { team: PlatformTeam }) {
  // The modal stays mounted, and this flag decides whether it is handed the logo's address.
  // Closing it only resets the flag.
  const [isPreviewOpen, setIsPreviewOpen] = useState(false);
  // The resolved address serves the preview, and without one the press is disabled, as there is
  // nothing to enlarge. TeamLogo is given the raw value instead, with the team's id as its seed.
  const logo = resolveTeamPicture(team.logo);
  return (
    <LinearGradient colors={['#141A45', '#3A2C96']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.hero}>
      <ImagePreviewModal imageUrl={isPreviewOpen ? logo : ''} onClose={() => setIsPreviewOpen(false)} />
      <ReadablePress
        accessibilityLabel="查看战队头像大图"
        disabled={!logo}
        style={styles.logo}
        onPress={() => setIsPreviewOpen(true)}
      >
        <TeamLogo square uri={team.logo} seed={team.id} size={112} />
      </ReadablePress>
      <View style={styles.facts}>
        <View style={styles.title}>
          <Text accessibilityRole="header" numberOfLines={1} style={styles.name}>
            {team.name}
          </Text>
          <IconLine bold icon="fire" text={formatTeamHeat(team)} color="#FFB15C" />
        </View>
        <Text style={styles.fact}>▣ {team.id}</Text>
        <Text numberOfLines={1} style={styles.fact}>
          {team.intro || '一起并肩，向更高处出发'}
        </Text>
        {!!team.industry && (
          <Text numberOfLines={1} style={styles.fact}>
            所属行业 · {team.industry}
          </Text>
        )}
        <IconLine icon="map-marker-outline" text={formatTeamRegion(team)} color={PALE} />
        <View style={styles.mottos}>
          {MOTTOS.map((motto) => (
            <Text key={motto} style={styles.motto}>
              {motto}
            </Text>
          ))}
        </View>
      </View>
    </LinearGradient>
  );
}

/**
 * Counts come as numbers and the member count as a ready text, so value takes both.
 */
type FigureProps = { label: string; value: string | number; color?: string };

/**
 * The colour is set after the shared style and so wins over it. Only the rating passes one; the
 * other figures use the default. A long value may shrink to 0.6 of its size, which helps it fit a
 * quarter of the card.
 */
function Figure({ label, value, color = TournamentColors.text }: FigureProps) {
  return (
    <View style={styles.figure}>
      <FittedText minimumFontScale={0.6} style={[styles.value, { color }]}>
        {value}
      </FittedText>
      <Text style={styles.label}>{label}</Text>
    </View>
  );
}

/**
 * Each figure has flex 1, so the four share the card's width equally however long their values
 * are. The mottos have a radius of 10 at a line height of 20, which rounds their ends fully. In
 * the banner the facts take the width that the logo leaves, and the name can shrink within its
 * line.
 */
const styles = StyleSheet.create({
  hero: {
    minHeight: 218,
    flexDirection: 'row',
    alignItems: 'center',
    padding: 16,
    borderRadius: 20,
    ...TournamentShadow,
  },
  logo: { borderWidth: 2, borderColor: 'rgba(255, 255, 255, 0.22)', borderRadius: 18 },
  facts: { flex: 1, gap: 6, marginLeft: 14 },
  title: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  name: { flexShrink: 1, color: '#FFFFFF', fontSize: 21, lineHeight: 29, fontWeight: '900' },
  fact: { ...TEXT.note, color: PALE },
  mottos: { flexDirection: 'row', flexWrap: 'wrap', gap: 5, marginTop: 4 },
  motto: {
    paddingHorizontal: 7,
    borderRadius: 10,
    backgroundColor: 'rgba(255, 255, 255, 0.14)',
    color: '#FFFFFF',
    fontSize: 10,
    lineHeight: 20,
  },
  figures: { flexDirection: 'row', gap: 0, paddingHorizontal: 4 },
  figure: { flex: 1, alignItems: 'center', gap: 2 },
  value: { ...TEXT.heading, fontWeight: '800' },
  label: { ...TEXT.note, color: TournamentColors.textMuted },
  announcement: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingRight: 8 },
  announcementText: { ...TEXT.small, flex: 1, color: TournamentColors.textMuted },
});
