import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { asNumber, asNumberOrNull } from '@/core/api/readers';
import { minuteText } from '@/core/time';
import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';

import { shared } from '../styles';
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
  <View style={[shared.divided, styles.review]}>
    <View style={shared.row}>
      <Picture
        source={avatar}
        standIn={<Ionicons name="person" size={16} color={COLORS.muted} />}
        style={styles.avatar}
      />
      <Text numberOfLines={1} style={[shared.body, shared.wide]}>
        {nickname}
      </Text>
      <Text style={shared.support}>{formatReviewTime(date)}</Text>
    </View>
    {!!p_content && (
      <Text numberOfLines={2} style={shared.label}>
        {p_content}
      </Text>
    )}
    <View style={shared.row}>
      <View style={styles.stars}>
        {[0, 1, 2, 3, 4].map((star) => (
          <Ionicons
            key={star}
            name="star"
            size={13}
            color={star < Math.round(asNumber(dafen)) ? COLORS.price : '#4A4868'}
          />
        ))}
      </View>
      <Text style={shared.support}>评分：{formatReviewScore(dafen)}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  review: { gap: 8 },
  avatar: { width: 32, height: 32, borderRadius: 16, backgroundColor: COLORS.accentWash },
  stars: { flexDirection: 'row', gap: 2 },
});
