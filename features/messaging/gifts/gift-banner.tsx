import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { type Unread, asNumber, firstText } from '@/core/api/readers';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { GiftPicture } from './gift-picture';

export type GiftBannerItem = Unread<
  'image' | 'giftTitle' | 'senderName' | 'senderAvatar' | 'recipientName' | 'quantity'
>;

/** Who gave what to whom, on one card. */
export function GiftBanner({ gift }: { gift: GiftBannerItem }) {
  const recipient = firstText(gift.recipientName, '房间');
  const title = firstText(gift.giftTitle, '礼物');
  return (
    <View style={styles.card}>
      <Picture
        source={firstText(gift.senderAvatar)}
        style={styles.avatar}
        standIn={<MaterialCommunityIcons name="account" size={22} color="#FFFFFF" />}
      />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={styles.sender}>
          {firstText(gift.senderName, '用户')}
        </Text>
        {/* A long row of receivers gives way; what they got, and how many, stays. */}
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.deed, styles.texts]}>
            {`送给 ${recipient}`}
          </Text>
          <Text numberOfLines={1} style={[styles.deed, styles.gift]}>
            {` ${title} ×${asNumber(gift.quantity) || 1}`}
          </Text>
        </View>
      </View>
      <GiftPicture source={firstText(gift.image)} size={36} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    maxWidth: 330,
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingLeft: 10,
    paddingRight: 14,
    borderWidth: 1,
    borderColor: 'rgba(201, 184, 255, 0.44)',
    borderRadius: 27,
    backgroundColor: 'rgba(43, 22, 102, 0.92)',
  },
  avatar: { width: 34, height: 34, borderRadius: 17, backgroundColor: 'rgba(255, 255, 255, 0.18)' },
  texts: { flexShrink: 1 },
  // A browser drops the blank at the start of a line.
  line: { flexDirection: 'row', gap: 3 },
  gift: { flexShrink: 0, maxWidth: 150 },
  sender: { ...TEXT.small, fontWeight: '900', color: '#FFFFFF' },
  deed: { ...TEXT.note, fontWeight: '700', color: '#FFDF8E' },
});
