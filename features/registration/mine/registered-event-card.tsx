import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { openTournament } from '@/features/tournaments/open';
import type { RegisteredTournamentItem } from '@/features/tournaments/records';
import { FittedText } from '@/ui/fitted-text';
import { Dark } from '@/ui/kits';
import { RowPicture } from '@/ui/list/row-picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { CrestBadge } from './crest-badge';
import { getEventBadgeText } from './rules';

const { skin } = Dark;
const LOGO = 72;
const CREST_COLORS = ['#15145A', '#7A34FF', '#100C2E'] as const;

const SIZES = {
  panel: { card: 104, title: 20, summary: 16, time: 15, pill: { minWidth: 64, height: 32 }, status: 15, chevron: 27 },
  list: { card: 112, title: 18, summary: 15, time: 14, pill: { minWidth: 58, height: 30 }, status: 13, chevron: 25 },
};

type RegisteredEventCardProps = {
  item: RegisteredTournamentItem;
  eventStatusText: string;
  /** In the full list the status stands beside the title, in the panel in a column of its own. */
  place: keyof typeof SIZES;
};

export const RegisteredEventCard = memo(function RegisteredEventCard(props: RegisteredEventCardProps) {
  const { item, eventStatusText, place } = props;
  const { summary, time_text: time } = item.display_item;
  const sizes = SIZES[place];
  // A second frame within the panel's, and the blank around the chevron, would cost the title two characters.
  const Frame = place === 'list' ? Dark.Card : Press;
  const pill = !!eventStatusText && (
    <View style={[styles.pill, sizes.pill]}>
      <FittedText style={[styles.status, { fontSize: sizes.status }]}>{eventStatusText}</FittedText>
    </View>
  );

  return (
    <Frame
      accessibilityLabel={`查看${item.title}赛事详情`}
      description={[eventStatusText, summary, time].filter(Boolean).join('，')}
      style={[styles.card, styles[place], { minHeight: sizes.card }]}
      onPress={() => openTournament(item)}
    >
      {item.logo ? (
        <RowPicture source={item.logo} style={styles.logo} />
      ) : (
        <CrestBadge item={{ colors: CREST_COLORS, mark: getEventBadgeText(item) }} size={LOGO} textSize={20} />
      )}
      <View style={styles.body}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.title, { fontSize: sizes.title }]}>
            {item.title}
          </Text>
          {place === 'list' && pill}
        </View>
        {!!summary && (
          <Text numberOfLines={1} style={[styles.summary, { fontSize: sizes.summary }]}>
            {summary}
          </Text>
        )}
        {!!time && (
          <View style={styles.line}>
            <MaterialCommunityIcons name="clock-outline" size={16} color={skin.muted} />
            <FittedText style={[styles.time, { fontSize: sizes.time }]}>{time}</FittedText>
          </View>
        )}
      </View>
      {place === 'panel' && pill}
      <MaterialCommunityIcons
        name="chevron-right"
        size={sizes.chevron}
        color={skin.muted}
        style={place === 'panel' && styles.tightChevron}
      />
    </Frame>
  );
});

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: 0 },
  list: { padding: 0, paddingLeft: 10 },
  panel: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: skin.line },
  tightChevron: { marginLeft: -5, marginRight: -9 },
  logo: { width: LOGO, height: LOGO, borderRadius: 14, backgroundColor: skin.soft },
  body: { flex: 1, gap: 4, paddingVertical: 10, paddingLeft: 10, paddingRight: 4 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  title: { flex: 1, color: skin.text, fontWeight: '800' },
  summary: { color: skin.muted },
  time: { flex: 1, color: skin.muted },
  pill: {
    maxWidth: 96,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 16,
    backgroundColor: skin.soft,
  },
  status: { color: skin.onSoft, fontWeight: '700' },
});
