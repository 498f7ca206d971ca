/*
 * Draws the top of the photo wall: the title bar with the photo count, then the tournament's
 * picture, name and time, and a divider before the photos. Whatever part of the info is missing or
 * empty is left out, so the same header serves before the details arrive and where there is no
 * tournament.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { AppBackButton } from '@/ui/page/back-button';
import { useTopPicture } from '@/ui/page/top-picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { TournamentInfo } from '../records';
import { formatTimeRange } from './photo-rules';

/**
 * Partial, so that `{}` is a valid value while nothing is known of the tournament.
 */
export type PhotoWallInfo = Partial<Pick<TournamentInfo, 'name' | 'pic' | 'start_date' | 'end_date'>>;

type PhotoWallHeaderProps = {
  info: PhotoWallInfo;
  /** Null while it isn't known. */
  total: number | null;
  onBackPress: () => void;
};

export function PhotoWallHeader({ info, total, onBackPress }: PhotoWallHeaderProps) {
  // The result is laid over `styles.cover` as a style. With `contentFit="contain"` the picture is
  // shown whole, and the cover's dark background fills what it leaves free.
  const shape = useTopPicture(16 / 9);
  // With one end missing this is the other time alone, and with both missing it is "", which hides
  // the line.
  const eventTime = formatTimeRange(info.start_date, info.end_date);
  // The conditions are made real booleans with `!!` and `!==`, because React Native fails on a
  // bare "" outside a `Text`. The count is tested against null, so a total of 0 is still shown.
  return (
    <View style={styles.header}>
      <View style={styles.bar}>
        <AppBackButton onPress={onBackPress} />
        <View style={styles.titles}>
          <Text accessibilityRole="header" style={styles.title}>
            赛事照片墙
          </Text>
          {total !== null && <Text style={styles.total}>{`共 ${total} 张照片`}</Text>}
        </View>
        <View style={styles.balance} />
      </View>
      {!!info.pic && (
        <Image
          accessibilityLabel=""
          source={info.pic}
          contentFit="contain"
          transition={120}
          style={[styles.cover, shape]}
        />
      )}
      {!!info.name && <Text style={styles.name}>{info.name}</Text>}
      {eventTime !== '' && <Text style={styles.time}>{eventTime}</Text>}
      <View style={styles.divider}>
        <View style={styles.line} />
        <Text style={styles.section}>赛事照片</Text>
        <View style={styles.line} />
      </View>
    </View>
  );
}

/**
 * `balance` is an empty box opposite the back button, which keeps the title near the middle of the
 * bar.
 */
const styles = StyleSheet.create({
  header: { paddingHorizontal: 4 },
  bar: { height: 52, flexDirection: 'row', alignItems: 'center', marginBottom: 10 },
  titles: { flex: 1, alignItems: 'center' },
  title: { ...TEXT.heading, color: '#FFFFFF', fontWeight: '800' },
  total: { ...TEXT.note, color: '#B9B5D6' },
  balance: { width: 44 },
  cover: { borderRadius: 14, backgroundColor: '#0D1330' },
  name: { ...TEXT.heading, marginTop: 14, color: '#FFFFFF', fontWeight: '800', textAlign: 'center' },
  time: { ...TEXT.small, marginTop: 4, color: '#B9B5D6', textAlign: 'center' },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 16 },
  line: { flex: 1, height: 1, backgroundColor: 'rgba(142, 110, 224, 0.35)' },
  section: { ...TEXT.body, color: '#D9D4F5', fontWeight: '700' },
});
