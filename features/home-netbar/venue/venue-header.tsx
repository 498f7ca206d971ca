import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { Linking, StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { Picture } from '@/ui/media/picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { NETBAR_COVER_RATIO, NetbarCoverImage } from '../cover-image';
import { Pill } from '../pill';
import type { NetbarVenue } from '../records';

const NETBAR_DETAIL_LAYOUT = { referenceWidth: 841, avatarWidth: 132, avatarHeight: 136 };

export function VenueHero({ venue, onClose }: { venue: NetbarVenue; onClose: () => void }) {
  const cover = venue.cover_image || venue.album[0] || venue.avatar;
  return (
    <LinearGradient colors={['#E4D9FF', '#F3EDFF']}>
      {cover ? (
        <NetbarCoverImage source={cover} />
      ) : (
        <View style={styles.noCover}>
          <MaterialCommunityIcons name="image-outline" size={40} color={HOME_COLORS.primaryEnd} />
          <Text style={styles.note}>封面待上传</Text>
        </View>
      )}
      <Press accessibilityLabel="返回网吧列表" hitSlop={6} style={styles.back} onPress={onClose}>
        <MaterialCommunityIcons name="chevron-left" size={26} color={HOME_COLORS.text} />
      </Press>
    </LinearGradient>
  );
}

/** `width` is the page's: picture and name grow with it. */
export function VenueFacts({ venue, width }: { venue: NetbarVenue; width: number }) {
  const { referenceWidth, avatarWidth, avatarHeight } = NETBAR_DETAIL_LAYOUT;
  const scale = width / referenceWidth;
  const isClosed = venue.status !== '' && venue.status !== 'active';
  const tagKeys = keysOf(venue.tags, (tag) => tag);

  return (
    <View style={styles.facts}>
      <View style={styles.profile}>
        <Picture
          source={venue.avatar}
          standIn={<MaterialCommunityIcons name="account" size={70 * scale} color={HOME_COLORS.primaryEnd} />}
          style={[styles.avatar, { width: avatarWidth * scale, height: avatarHeight * scale }]}
        />
        <View style={styles.naming}>
          <Text
            accessibilityRole="header"
            numberOfLines={1}
            style={[styles.name, { fontSize: Math.max(16, 28 * scale) }]}
          >
            {venue.venue_name}
          </Text>
          {!!venue.rating && <Text style={styles.rating}>★ {venue.rating}</Text>}
          {venue.tags.length > 0 && (
            <View style={styles.chips}>
              {venue.tags.map((tag, index) => (
                <Pill key={tagKeys[index]} tone="violet" text={tag} />
              ))}
            </View>
          )}
        </View>
      </View>

      {!!venue.address && (
        <View style={styles.address}>
          <MaterialCommunityIcons name="map-marker-outline" size={18} color={HOME_COLORS.secondary} />
          <Text style={[styles.note, styles.shrinking]}>
            {venue.distance ? `${venue.distance} | ${venue.address}` : venue.address}
          </Text>
        </View>
      )}

      <View style={styles.chips}>
        {isClosed ? <Pill tone="amber" text="● 暂停营业" /> : <Pill tone="green" text="● 营业中" />}
        {!!venue.business_hours && <FactChip icon="clock-outline" text={venue.business_hours} />}
        <PhoneChip phone={venue.contact_phone || venue.phone} />
      </View>

      {!!venue.intro && <Text style={styles.note}>{venue.intro}</Text>}
    </View>
  );
}

function FactChip({ icon, text }: { icon: 'clock-outline' | 'phone-outline'; text: string }) {
  return (
    <View style={styles.chip}>
      <MaterialCommunityIcons name={icon} size={14} color={HOME_COLORS.secondary} />
      <Text style={[styles.chipText, styles.shrinking]}>{text}</Text>
    </View>
  );
}

function PhoneChip({ phone }: { phone: string }) {
  if (!phone) return null;
  const number = phone.replace(/[^\d+]/g, '');
  // A device that can't call has nothing to add to the number on show.
  const openVenuePhone = () => void Linking.openURL(`tel:${number}`).catch(() => {});
  return (
    <Press
      accessibilityLabel="拨打网吧联系电话"
      disabled={!number}
      hitSlop={10}
      style={styles.shrinking}
      onPress={openVenuePhone}
    >
      <FactChip icon="phone-outline" text={phone} />
    </Press>
  );
}

const styles = StyleSheet.create({
  noCover: { width: '100%', aspectRatio: NETBAR_COVER_RATIO, alignItems: 'center', justifyContent: 'center', gap: 6 },
  back: {
    position: 'absolute',
    top: 10,
    left: 10,
    width: 38,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 19,
    backgroundColor: 'rgba(255, 255, 255, 0.9)',
  },
  facts: { gap: 10 },
  profile: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  avatar: { borderRadius: 10, backgroundColor: '#F1EAFF' },
  naming: { flex: 1, alignSelf: 'center', gap: 3 },
  name: { color: HOME_COLORS.text, fontWeight: '800' },
  rating: { ...TEXT.small, color: '#9A5A09', fontWeight: '700' },
  address: { flexDirection: 'row', gap: 4 },
  note: { ...TEXT.small, color: HOME_COLORS.secondary },
  shrinking: { flexShrink: 1 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  chip: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 12,
    backgroundColor: '#F1F3FA',
  },
  chipText: { ...TEXT.note, color: HOME_COLORS.secondary },
});
