/*
 * Shows a project's introduction, feature tiles, facts and a link to its tournament, in three
 * cards. One record feeds them: getProjectFeatures and getProjectFacts turn it into lists that are
 * mapped to tiles and rows, while the link card takes just the competition part. Nothing is loaded
 * or kept here; pressing the link card opens another route.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { Light } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { AppRichText } from '@/ui/rich-text/rich-text';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { TournamentColors } from '@/ui/tokens';

import { resolveMediaSource } from '../media';
import type { TournamentProjectDetail } from '../records';
import { type ProjectFact, getProjectFacts, getProjectFeatures } from './project-facts';

const { Card } = Light;

export function ProjectInformation({ record }: { record: TournamentProjectDetail }) {
  // Feature subtitles and fact labels serve as keys because they are fixed and distinct within
  // their lists, while titles and values come from the record and may coincide. `index > 0` leaves
  // the first tile without a rule on its left, so four tiles are parted by three rules.
  return (
    <>
      <Card title="项目简介">
        <AppRichText html={record.content.intro_html} emptyText="暂无项目介绍" />
        <View style={styles.features}>
          {getProjectFeatures(record).map((feature, index) => (
            <View key={feature.subtitle} style={[styles.feature, index > 0 && styles.ruled]}>
              <Ionicons name={feature.icon} size={22} color={TournamentColors.accent} />
              <Text numberOfLines={1} style={styles.featureTitle}>
                {feature.title}
              </Text>
              <FittedText style={styles.featureSubtitle}>{feature.subtitle}</FittedText>
            </View>
          ))}
        </View>
      </Card>
      <Card title="比赛信息">
        <View>
          {getProjectFacts(record).map((fact) => (
            <Fact key={fact.label} {...fact} />
          ))}
        </View>
      </Card>
      <TournamentLink competition={record.competition} />
    </>
  );
}

/**
 * isPrice is set for the fee alone; for the other facts it is undefined, which a style array
 * ignores. The price style stands last so that it overrides the size and colour of the value
 * style.
 */
function Fact({ label, value, isPrice }: ProjectFact) {
  return (
    <View style={styles.fact}>
      <Text style={styles.label}>{label}</Text>
      <Text numberOfLines={2} style={[styles.value, isPrice && styles.price]}>
        {value}
      </Text>
    </View>
  );
}

function TournamentLink({ competition }: Pick<TournamentProjectDetail, 'competition'>) {
  const { comp_id, name, pic, brief } = competition;

  function open() {
    // Without a comp_id the card still shows and can be pressed, but nothing opens, since the
    // detail route is addressed by that id.
    if (comp_id) openRoute({ pathname: '/events/detail', params: { comp_id } });
  }

  return (
    <Card accessibilityLabel={`查看所属赛事${name || '详情'}`} style={styles.tournament} onPress={open}>
      <Image accessibilityLabel="" source={resolveMediaSource(pic)} contentFit="cover" style={styles.picture} />
      <View style={styles.about}>
        <Text style={styles.featureSubtitle}>所属赛事</Text>
        <Text numberOfLines={1} style={styles.tournamentName}>
          {name || '赛事详情'}
        </Text>
        <Text numberOfLines={1} style={styles.brief}>
          {brief || '查看赛事介绍、项目和赛程'}
        </Text>
      </View>
      <Ionicons name="chevron-forward" size={18} color={TournamentColors.textSoft} />
    </Card>
  );
}

/**
 * The fixed label width of 76 lines the values up in one column. A fact row is at least 40 high
 * and grows when its value takes two lines.
 */
const styles = StyleSheet.create({
  features: { flexDirection: 'row' },
  feature: { flex: 1, minWidth: 0, alignItems: 'center', gap: 3, paddingHorizontal: 4 },
  ruled: { borderLeftWidth: 1, borderLeftColor: TournamentColors.line },
  featureTitle: { ...TEXT.small, color: TournamentColors.text, fontWeight: '700' },
  featureSubtitle: { ...TEXT.caption, color: TournamentColors.textMuted },
  fact: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: 8,
    borderTopWidth: 1,
    borderTopColor: TournamentColors.line,
  },
  label: { ...TEXT.small, width: 76, color: TournamentColors.textMuted },
  value: { ...TEXT.body, flex: 1, color: TournamentColors.text },
  price: { ...TEXT.heading, color: TournamentColors.danger, fontWeight: '800' },
  tournament: { flexDirection: 'row', alignItems: 'center' },
  picture: { width: 96, height: 58, borderRadius: 10, backgroundColor: TournamentColors.accentSoft },
  about: { flex: 1, minWidth: 0, gap: 1 },
  tournamentName: { ...TEXT.label, color: TournamentColors.text, fontWeight: '800' },
  brief: { ...TEXT.note, color: TournamentColors.textMuted },
});
