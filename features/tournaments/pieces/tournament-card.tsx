import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View, useWindowDimensions } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { RowPicture } from '@/ui/list/row-picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { Time, TournamentListItem } from '../records';
import { isTournamentSignupClosed } from '../signup';

type Open = (item: TournamentListItem) => void;

type TournamentCardProps = {
  item: TournamentListItem;
  /** On a badge over the cover; empty for none. */
  eventStatusText?: string;
  compact: boolean;
  formatTime: (time: Time | undefined) => string;
  onDetailPress?: Open;
  onSignupPress?: Open;
};

/** A tournament on the dark pages. Ended ones too offer to sign up while their window is open. */
export const TournamentCard = memo(function TournamentCard(props: TournamentCardProps) {
  const { item, eventStatusText, compact, formatTime, onDetailPress, onSignupPress } = props;
  const { name, brief, signup_user_count } = item;
  // The column breaks between two times; where it can't hold a whole one, after the date rather than among the digits.
  const blank = useWindowDimensions().width < 360 ? ' ' : '\u00A0';
  const timeOf = (time?: Time) => formatTime(time).replaceAll(' ', blank);
  const range = (start?: Time, end?: Time) => `${timeOf(start)} - ${timeOf(end)}`;
  const times = [
    `报名时间：${range(item.signup_start_time, item.signup_end_time)}`,
    `比赛时间：${range(item.start_date, item.end_date)}`,
  ];

  return (
    <View style={styles.card}>
      <Press
        accessibilityLabel={`查看${name}赛事详情`}
        description={[eventStatusText, ...times].filter(Boolean).join('，')}
        style={[styles.detail, compact && styles.detailCompact]}
        onPress={() => onDetailPress?.(item)}
      >
        <View style={[styles.cover, compact && styles.coverCompact]}>
          <Cover source={item.square_pic} />
          {!!eventStatusText && (
            <Text numberOfLines={1} style={styles.badge}>
              {eventStatusText}
            </Text>
          )}
        </View>
        <View style={styles.facts}>
          <Text numberOfLines={1} style={styles.name}>
            {name}
          </Text>
          {!!brief && (
            <Text numberOfLines={1} style={styles.fact}>
              赛事简介：{brief}
            </Text>
          )}
          {times.map((time) => (
            <Text key={time} style={styles.fact}>
              {time}
            </Text>
          ))}
        </View>
      </Press>
      <View style={styles.side}>
        <SignupCount count={String(signup_user_count ?? '')} />
        {!isTournamentSignupClosed(item) && <SignupButton name={name} onPress={() => onSignupPress?.(item)} />}
      </View>
    </View>
  );
});

function Cover({ source }: { source?: string }) {
  if (source) return <RowPicture source={source} transition={160} style={styles.picture} />;
  return (
    <View style={styles.noPicture}>
      <MaterialCommunityIcons name="image-outline" size={26} color="#8F8AB8" />
      <Text style={styles.noPictureText}>暂无缩略图</Text>
    </View>
  );
}

/** Large numbers are written smaller: cut off they would be wrong. */
const SignupCount = ({ count }: { count: string }) => (
  <View style={styles.untouchable}>
    <FittedText minimumFontScale={0.4} style={styles.count}>
      已报名人数：{count}
    </FittedText>
  </View>
);

function SignupButton({ name, onPress }: { name: string; onPress: () => void }) {
  return (
    <Press accessibilityLabel={`立即报名${name}`} style={styles.reach} onPress={onPress}>
      <LinearGradient colors={['#A75AFF', '#7828F5']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.signup}>
        <FittedText style={styles.signupLabel}>立即报名</FittedText>
        <MaterialCommunityIcons name="chevron-right" size={15} color="#FFFFFF" />
      </LinearGradient>
    </Press>
  );
}

const SIDE_WIDTH = 86;
const SIDE_INSET = 10;

const styles = StyleSheet.create({
  card: {
    borderWidth: 1,
    borderColor: 'rgba(126, 98, 196, 0.32)',
    borderRadius: 16,
    overflow: 'hidden',
    backgroundColor: 'rgba(14, 19, 44, 0.92)',
  },
  detail: {
    minHeight: 164,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingLeft: 10,
    paddingRight: SIDE_WIDTH + SIDE_INSET,
  },
  detailCompact: { gap: 10, paddingLeft: 8 },
  cover: { width: 98, height: 98, overflow: 'hidden', borderRadius: 12, backgroundColor: '#1B2148' },
  coverCompact: { width: 82, height: 82 },
  picture: { width: '100%', height: '100%' },
  noPicture: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 2, paddingTop: 14 },
  noPictureText: { ...TEXT.caption, color: '#A8A7C5' },
  badge: {
    ...TEXT.caption,
    position: 'absolute',
    top: 0,
    left: 0,
    maxWidth: '100%',
    paddingHorizontal: 7,
    paddingVertical: 2,
    overflow: 'hidden',
    borderColor: '#0E132C',
    borderRightWidth: 2,
    borderBottomWidth: 2,
    borderBottomRightRadius: 10,
    backgroundColor: '#7828F5',
    color: '#FFFFFF',
    fontWeight: '700',
  },
  facts: { flex: 1, minWidth: 0, gap: 8 },
  name: { ...TEXT.label, color: '#FFFFFF', fontWeight: '800' },
  fact: { ...TEXT.caption, color: '#B9B5D6' },
  side: {
    position: 'absolute',
    top: 12,
    right: SIDE_INSET,
    bottom: 12,
    width: SIDE_WIDTH,
    alignItems: 'center',
    justifyContent: 'space-between',
    pointerEvents: 'box-none',
  },
  /** A tap goes through to the card. */
  untouchable: { maxWidth: '100%', pointerEvents: 'none' },
  count: { color: '#B9B5D6', fontSize: 10, lineHeight: 16 },
  // As large as a finger, without moving what is seen.
  reach: { margin: -8, padding: 8 },
  signup: {
    minWidth: 82,
    maxWidth: SIDE_WIDTH,
    minHeight: 32,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    paddingLeft: 4,
    borderRadius: 16,
  },
  signupLabel: { ...TEXT.small, flexShrink: 1, color: '#FFFFFF', fontWeight: '800' },
});
