/*
 * Draws one companion as a card: a cover carrying presence and price, a body with name, tags and
 * figures, and a voice pill over the lower part of the cover. The card keeps no state; it reads
 * the item and hands the same item back through `onPress`. A part whose field is empty or null is
 * left out, so cards of one list can differ in content. The width passed in settles the cover's
 * height, the pill's place and whether the tags stand beside or below the name.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { CompanionVoicePill } from '@/features/companions/voice-pill';
import { ENTERTAINMENT_COLORS, ENTERTAINMENT_LAYOUT } from '@/shell/tabs/voice-tab';
import { FittedText } from '@/ui/fitted-text';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { CardButton, type CardProps, Cover, CoverBadge } from './card-pieces';
import { getCategoryVisual } from './categories';
import type { EntertainmentCompanion } from './lists';

/** From this width on, name and skills stand side by side. */
const WIDE_CARD = 170;
/**
 * The pill's top edge lies this far above the cover's lower edge: on a cover 150 high it starts at
 * 121.
 */
const PILL_ABOVE_COVER_END = 29;

/**
 * The width comes as a number because the cover's height and the pill's offset are calculated from
 * it before layout.
 */
type Props = CardProps<EntertainmentCompanion> & { width: number };

/**
 * `memo` skips the redraw only while the props stay the same by reference, so a list should pass a
 * stable `onPress`. An inline function there would redraw each card whenever its list renders.
 */
export const EntertainmentCompanionCard = memo(function EntertainmentCompanionCard(props: Props) {
  const { item, width, isOpening, onPress } = props;
  const name = item.name || '电竞师';
  // With a ratio of 1.5, for example, a card 180 wide gets a cover 120 high. The pill uses the
  // same number, which keeps the two together when the width changes.
  const coverHeight = width / ENTERTAINMENT_LAYOUT.companionCoverAspectRatio;
  // A card of exactly 170 already counts as wide. At 169 the tags drop below the name and form a
  // row.
  const isWide = width >= WIDE_CARD;
  // Null means that the presence is unknown, which is not the same as offline: it gives no word
  // here and no badge on the cover. A plain truth test would show such companions as offline.
  const presence = item.online === null ? '' : item.online ? '在线' : '离线';
  // Spoken description of the card. Empty facts are filtered out first, so no doubled commas
  // remain: online, "30/局", no game and the skill "打野" become "在线，30/局，打野".
  const facts = [presence, item.priceText, item.gameTitle, item.skill].filter(Boolean).join('，');
  return (
    <View style={styles.frame}>
      <CardButton
        label={`查看${name}的主页`}
        description={facts}
        isOpening={isOpening}
        style={styles.card}
        onPress={() => onPress(item)}
      >
        <View>
          <Cover source={item.avatar} icon="headphones" colors={item.accent} style={{ height: coverHeight }} />
          {item.online !== null && <Presence isOnline={item.online} />}
          {!!item.priceText && (
            <FittedText minimumFontScale={0.7} style={styles.price}>
              {item.priceText}
            </FittedText>
          )}
        </View>
        <View style={styles.body}>
          <View style={[styles.blocks, isWide && styles.sideBySide]}>
            <View style={isWide && styles.fill}>
              <View style={styles.row}>
                <Text numberOfLines={1} style={styles.name}>
                  {name}
                </Text>
                {item.sex === '1' && <MaterialCommunityIcons name="gender-male" size={13} color="#4A9DFF" />}
                {item.sex === '2' && <MaterialCommunityIcons name="gender-female" size={13} color="#FF6FB1" />}
              </View>
              {!!item.description && (
                <Text numberOfLines={1} style={styles.small}>
                  {item.description}
                </Text>
              )}
            </View>
            {!!(item.gameTitle || item.skill) && <Skills companion={item} isBeside={isWide} />}
          </View>
          <View style={styles.metrics}>
            {item.orderCount !== null && <Metric label="接单" value={item.orderCount} />}
            {!!item.rating && <Metric label="评分" value={item.rating} />}
          </View>
        </View>
      </CardButton>
      {!!item.voiceUrl && (
        <View style={[styles.voice, { top: coverHeight - PILL_ABOVE_COVER_END }]}>
          <CompanionVoicePill
            id={`entertainment-${item.id}`}
            voiceUrl={item.voiceUrl}
            voiceSeconds={item.voiceSeconds}
            scale={0.75}
          />
        </View>
      )}
    </View>
  );
});

/**
 * Takes a plain boolean, so the caller must rule out null first. The state is told by the word as
 * well as by the colour of the dot, and the words match those in the card's spoken description.
 */
function Presence({ isOnline }: { isOnline: boolean }) {
  const backgroundColor = isOnline ? ENTERTAINMENT_COLORS.online : ENTERTAINMENT_COLORS.offline;
  return <CoverBadge mark={<View style={[styles.dot, { backgroundColor }]} />} text={isOnline ? '在线' : '离线'} />;
}

/**
 * Rendered only when there is a game or a skill, so an empty column never takes room from the
 * name. Beside the name the tags stack at the right edge within 46% of the width; below it they
 * share one row. The image known for the category goes before the one that came with the
 * companion.
 */
function Skills({ companion, isBeside }: { companion: EntertainmentCompanion; isBeside: boolean }) {
  const { gameTitle, gameImage, skill } = companion;
  return (
    <View style={isBeside ? styles.skillsBeside : styles.row}>
      {!!gameTitle && (
        <View style={styles.tag}>
          <Picture
            source={getCategoryVisual(gameTitle).image ?? gameImage}
            standIn={<MaterialCommunityIcons name="controller" size={11} color={ENTERTAINMENT_COLORS.primary} />}
            style={styles.game}
          />
          <Text numberOfLines={1} style={styles.tagText}>
            {gameTitle}
          </Text>
        </View>
      )}
      {!!skill && (
        <View style={[styles.tag, styles.medal]}>
          <MaterialCommunityIcons name="medal" size={11} color="#D08A1E" />
          <Text numberOfLines={1} style={[styles.tagText, styles.medalText]}>
            {skill}
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * The caller decides what counts as missing: an order count of 0 is shown, as only null hides it,
 * while an empty or zero rating is left out.
 */
const Metric = ({ label, value }: { label: string; value: number | string }) => (
  <Text style={styles.small}>
    {label} <Text style={styles.figure}>{value}</Text>
  </Text>
);

/**
 * The pill is a sibling of the card's button, not a child, so playing a voice doesn't also press
 * the card. `box-none` on its full-width strip lets taps beside the pill through to the card.
 * `frame`, `card` and `body` grow with the cell, and `space-between` then keeps the figures at the
 * bottom. The name may shrink, so a long one is cut instead of pushing the gender icon out.
 */
const styles = StyleSheet.create({
  frame: { flexGrow: 1 },
  card: {
    flexGrow: 1,
    borderRadius: ENTERTAINMENT_LAYOUT.radius,
    backgroundColor: ENTERTAINMENT_COLORS.surface,
    boxShadow: '0 2px 8px rgba(100, 40, 246, 0.08)',
  },
  dot: { width: 6, height: 6, borderRadius: 3 },
  price: {
    position: 'absolute',
    right: 6,
    bottom: 8,
    maxWidth: '50%',
    paddingHorizontal: 7,
    borderRadius: 10,
    backgroundColor: ENTERTAINMENT_COLORS.primary,
    color: '#FFFFFF',
    fontSize: 11,
    lineHeight: 20,
    fontWeight: '800',
  },
  voice: { position: 'absolute', left: 6, right: 6, pointerEvents: 'box-none' },
  body: { flexGrow: 1, justifyContent: 'space-between', gap: 5, padding: 8, paddingTop: 7 },
  blocks: { gap: 4 },
  sideBySide: { flexDirection: 'row' },
  fill: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  name: { ...TEXT.body, flexShrink: 1, color: ENTERTAINMENT_COLORS.text, fontWeight: '800' },
  small: { ...TEXT.caption, color: ENTERTAINMENT_COLORS.secondary },
  figure: { color: ENTERTAINMENT_COLORS.text, fontWeight: '700' },
  metrics: { flexDirection: 'row', gap: 10 },
  skillsBeside: { maxWidth: '46%', alignItems: 'flex-end', gap: 3, paddingTop: 2 },
  tag: {
    maxWidth: '100%',
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    borderRadius: 5,
    backgroundColor: '#F2ECFF',
  },
  game: { width: 11, height: 11, borderRadius: 2 },
  tagText: { ...TEXT.tiny, flexShrink: 1, color: ENTERTAINMENT_COLORS.primary, fontWeight: '600' },
  medal: { backgroundColor: '#FFF5E3' },
  medalText: { color: '#A86A10' },
});
