import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import type { TournamentTeamDetail } from '@/features/tournaments/records';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { TOURNAMENT_TEAM_ROLE_LABELS, formatDateTime } from './rules';

const LOGO_SIZE = 82;
const LOGO_PADDING = 5;
const LONGEST_SHORT_INTRO = 22;
const INTRO_LINE = 20;

type ProfilePanelProps = {
  teamId: string;
  detail: TournamentTeamDetail;
  /** Keeps the place of what is still to come. */
  isLoading: boolean;
  /** For the captain. */
  onEdit?: () => void;
};

export function ProfilePanel({ teamId, detail, isLoading, onEdit }: ProfilePanelProps) {
  const { team, comp, game, category } = detail;
  const name = team?.team_name ?? '';
  return (
    <Dark.Card title="战队资料" style={isLoading && styles.coming}>
      <View style={styles.identity}>
        <Picture source={team?.team_logo} transition={160} standIn={<NameTile name={name} />} style={styles.logo} />
        <View style={styles.facts}>
          <Row label="名称" text={name} />
          <Facts facts={{ 身份: TOURNAMENT_TEAM_ROLE_LABELS.get(detail.current_user_role), 编号: teamId }} />
        </View>
      </View>
      {!!team?.team_intro && <TeamIntroPreview intro={team.team_intro} />}
      <Facts
        facts={{
          赛事: comp.comp_title,
          游戏: game.music_name,
          项目: category.category_name,
          报名: formatDateTime(category.signup_start_time),
          截止: formatDateTime(category.signup_end_time),
        }}
      />
      {onEdit && (
        <Press accessibilityLabel="编辑战队资料" hitSlop={6} style={styles.edit} onPress={onEdit}>
          <MaterialCommunityIcons name="pencil-outline" size={18} color={Dark.skin.onSoft} />
        </Press>
      )}
    </Dark.Card>
  );
}

/** Those that are known, by their labels. */
const Facts = ({ facts }: { facts: Record<string, string | undefined> }) =>
  Object.entries(facts).map(([label, text]) => !!text && <Row key={label} label={label} text={text} />);

const Row = ({ label, text }: { label: string; text: string }) => (
  <View style={styles.row}>
    <Text style={styles.label}>{label}</Text>
    <Text numberOfLines={1} style={styles.value}>
      {text}
    </Text>
  </View>
);

function NameTile({ name }: { name: string }) {
  // Reckoned for two lines of square characters: a browser shrinks no text to fit.
  const fontSize = Math.min(16, Math.floor((LOGO_SIZE - 2 * LOGO_PADDING) / Math.ceil(name.length / 2)));
  return (
    <LinearGradient colors={['#4C1D95', '#1E1250']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.tile}>
      <Text numberOfLines={2} allowFontScaling={false} style={[styles.tileName, { fontSize }]}>
        {name}
      </Text>
    </LinearGradient>
  );
}

function TeamIntroPreview({ intro }: { intro: string }) {
  const { fontScale } = useWindowDimensions();
  const [isOpen, setIsOpen] = useState(false);
  const [wholeHeight, setWholeHeight] = useState(0);
  const isLong = intro.length > LONGEST_SHORT_INTRO;
  const wraps = wholeHeight > INTRO_LINE * fontScale * 1.5;
  return (
    <View style={styles.intro}>
      <View style={styles.introHead}>
        <Text style={styles.label}>战队简介</Text>
        {(isLong || wraps) && (
          <Press
            accessibilityLabel={isOpen ? '收起战队简介' : '查看完整战队简介'}
            hitSlop={12}
            onPress={() => setIsOpen(!isOpen)}
          >
            <Text style={styles.toggle}>{isOpen ? '收起 ^' : '查看全部 >'}</Text>
          </Press>
        )}
      </View>
      <View>
        <Text numberOfLines={isOpen ? undefined : 1} style={styles.introText}>
          {intro}
        </Text>
        {/* A browser tells nothing of a text's lines, so an unseen copy is measured. */}
        {!isLong && (
          <View aria-hidden style={styles.unseen} onLayout={(event) => setWholeHeight(event.nativeEvent.layout.height)}>
            <Text style={styles.introText}>{intro}</Text>
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  coming: { minHeight: 382 },
  identity: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  logo: { width: LOGO_SIZE, height: LOGO_SIZE, borderRadius: 16, backgroundColor: Dark.skin.soft },
  tile: { ...StyleSheet.absoluteFill, justifyContent: 'center', padding: LOGO_PADDING },
  tileName: { color: Dark.skin.text, fontWeight: '800', textAlign: 'center' },
  facts: { flex: 1, gap: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  label: { ...TEXT.small, color: Dark.skin.muted },
  value: { ...TEXT.body, flex: 1, color: Dark.skin.text, fontWeight: '600' },
  edit: {
    position: 'absolute',
    top: 10,
    right: 10,
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 17,
    backgroundColor: Dark.skin.soft,
  },
  intro: { gap: 4, padding: 10, borderRadius: 12, backgroundColor: Dark.skin.inset },
  introHead: { flexDirection: 'row', justifyContent: 'space-between' },
  toggle: { color: Dark.skin.onSoft, fontSize: 12, lineHeight: 20, fontWeight: '700' },
  introText: { color: Dark.skin.muted, fontSize: 13, lineHeight: INTRO_LINE },
  unseen: { position: 'absolute', right: 0, left: 0, opacity: 0, pointerEvents: 'none' },
});
