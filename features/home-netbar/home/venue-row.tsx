/*
 * Draws one venue as a pressable card that opens the venue's page. Its measures follow from one
 * `scale`, the ratio of the list's width to the reference width, and are laid over the fixed
 * styles at the end. The card tells its facts twice, as visible pieces and as one spoken
 * description, so a fact added to one has to be added to the other.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { described } from '@/ui/described';
import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import type { NetbarVenue } from '../records';

/**
 * Limits only what is drawn; the spoken description names all the tags.
 */
const TAGS_SHOWN = 4;

/** Sizes are those of the reference width times `scale`, but no text gets too small to read on a phone. */
function sizesAt(scale: number) {
  // At a scale of 0.5 a size of 26 comes to 13 and is raised to its least of 14, with a line
  // height of 20 (19.6 rounded). At 0.6 it is 15.6, above the least, with a line height of 22.
  const font = (size: number, least: number) => {
    const fontSize = Math.max(least, size * scale);
    return { fontSize, lineHeight: Math.round(1.4 * fontSize) };
  };
  // Named because the radius is half of it, which makes the arrow's ground a circle.
  const arrow = 38 * scale;
  return {
    row: { gap: 22 * scale, marginBottom: 18 * scale, padding: 16 * scale, borderRadius: 32 * scale },
    picture: { width: 218 * scale, height: 190 * scale, borderRadius: 22 * scale },
    line: { gap: 9 * scale },
    chip: { paddingHorizontal: 11 * scale, paddingVertical: 2 * scale, borderRadius: 10 * scale },
    arrow: { width: arrow, height: arrow, borderRadius: arrow / 2 },
    name: font(26, 14),
    description: font(19, 11),
    meta: font(18, 10),
    tag: font(16, 10),
  };
}

type VenueRowProps = { venue: NetbarVenue; scale: number; disabled: boolean };

/**
 * The memo compares props by identity, so a row is skipped while its venue object, scale and
 * `disabled` stay the same.
 */
export const VenueRow = memo(function VenueRow({ venue, scale, disabled }: VenueRowProps) {
  const { venue_no, venue_name, tags, today_checkin_count: checkins } = venue;
  // An empty intro gives way to the address; if both are empty, the line is left out.
  const description = venue.intro || venue.address;
  const sizes = sizesAt(scale);
  // Tested against null, since 0 is a count worth showing: it reads 今日签到0人, while null hides the
  // count both in sight and in speech.
  const visitors = checkins === null ? '' : `今日签到${checkins}人`;
  // Empty parts are dropped before joining, so no stray comma is spoken: the tag 空调 with no
  // description and 3 visitors gives 空调，今日签到3人. The picture takes the first that is there of
  // avatar, cover and album. Drawn tags are keyed by place, so two equal ones do not clash.
  return (
    <Press
      accessibilityLabel={`查看网吧${venue_name}`}
      {...described([...tags, description, visitors].filter(Boolean).join('，'))}
      disabled={disabled}
      style={[styles.row, sizes.row]}
      onPress={() => openRoute({ pathname: '/netbar/[venueNo]', params: { venueNo: venue_no } })}
    >
      <Picture
        source={venue.avatar || venue.cover_image || venue.album[0]}
        style={[styles.picture, sizes.picture]}
        standIn={
          <LinearGradient colors={['#EADFFF', '#DDE8FF']} style={styles.standIn}>
            <Ionicons name="game-controller" size={64 * scale} color={HOME_COLORS.primaryEnd} />
            <Text style={[styles.muted, sizes.meta]}>图片待上传</Text>
          </LinearGradient>
        }
      />
      <View style={styles.facts}>
        <Text numberOfLines={1} style={[styles.name, sizes.name]}>
          {venue_name}
        </Text>
        {tags.length > 0 && (
          <View style={[styles.line, sizes.line]}>
            {tags.slice(0, TAGS_SHOWN).map((tag, place) => (
              <Text key={place} numberOfLines={1} style={[styles.tag, sizes.chip, sizes.tag]}>
                {tag}
              </Text>
            ))}
          </View>
        )}
        {!!description && (
          <Text numberOfLines={1} style={[styles.muted, sizes.description]}>
            {description}
          </Text>
        )}
        <View style={[styles.line, sizes.line]}>
          {!!venue_no && <Text style={[styles.number, sizes.chip, sizes.meta]}>ID {venue_no}</Text>}
          {checkins !== null && (
            <View accessible accessibilityLabel={visitors} style={styles.checkins}>
              <Ionicons name="person" size={sizes.meta.fontSize} color={HOME_COLORS.secondary} />
              <Text style={[styles.muted, sizes.meta]}>{checkins}</Text>
            </View>
          )}
          <View style={[styles.arrow, sizes.arrow]}>
            <Ionicons name="arrow-forward" size={24 * scale} color={HOME_COLORS.surface} />
          </View>
        </View>
      </View>
    </Press>
  );
});

/**
 * The facts may get narrower than their text, so a long name is cut to its line instead of
 * widening the card. The automatic left margin holds the arrow at the right end, whether or not a
 * number and a count stand before it.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    backgroundColor: HOME_COLORS.surface,
    boxShadow: '0 4px 14px rgba(98, 117, 188, 0.08)',
  },
  picture: { backgroundColor: '#F1EAFF' },
  standIn: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 2 },
  facts: { flex: 1, minWidth: 0, justifyContent: 'space-between', paddingVertical: 1, paddingRight: 2 },
  name: { color: HOME_COLORS.text, fontWeight: '800' },
  muted: { color: HOME_COLORS.secondary },
  line: { flexDirection: 'row', alignItems: 'center' },
  tag: { flexShrink: 1, overflow: 'hidden', backgroundColor: '#F3EBFF', color: HOME_COLORS.primary },
  number: { overflow: 'hidden', backgroundColor: '#EFF0F8', color: HOME_COLORS.secondary },
  checkins: { flexDirection: 'row', alignItems: 'center', gap: 3, marginLeft: 4 },
  arrow: { alignItems: 'center', justifyContent: 'center', marginLeft: 'auto', backgroundColor: HOME_COLORS.primary },
});
