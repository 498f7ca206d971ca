import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { asNumber, asNumberOrNull } from '@/core/api/readers';
import { minuteText } from '@/core/time';
import { Dark } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { GOLD, texts } from '../texts';
import type { Review } from './service-info';

const MILLISECONDS_FROM = 1e12;

/** A time in words, such as "昨天", stays as it is. */
function formatReviewTime(text: string): string {
  const time = asNumberOrNull(text);
  if (time === null) return text;
  const date = new Date(time < MILLISECONDS_FROM ? time * 1000 : time);
  return minuteText(date, '-');
}

const formatReviewScore = (score: string) => (asNumber(score) > 0 ? asNumber(score).toFixed(1) : score || '0');

export const ReviewCard = ({ review: { avatar, nickname, date, p_content, dafen } }: { review: Review }) => (
  <View style={styles.review}>
    <View style={styles.row}>
      <Picture
        source={avatar}
        standIn={<Ionicons name="person" size={16} color={Dark.skin.muted} />}
        style={styles.avatar}
      />
      <Text numberOfLines={1} style={[texts.body, styles.name]}>
        {nickname}
      </Text>
      <Text style={texts.support}>{formatReviewTime(date)}</Text>
    </View>
    {!!p_content && (
      <Text numberOfLines={2} style={texts.label}>
        {p_content}
      </Text>
    )}
    <View style={styles.row}>
      <View style={styles.stars}>
        {[0, 1, 2, 3, 4].map((star) => (
          <Ionicons key={star} name="star" size={13} color={star < Math.round(asNumber(dafen)) ? GOLD : '#4A4868'} />
        ))}
      </View>
      <Text style={texts.support}>评分：{formatReviewScore(dafen)}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  review: { gap: 8, paddingTop: 12, borderTopWidth: 1, borderColor: Dark.skin.line },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1 },
  avatar: { width: 32, height: 32, borderRadius: 16, backgroundColor: Dark.skin.soft },
  stars: { flexDirection: 'row', gap: 2 },
});
