import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { Home } from '@/ui/kits';
import { RowPicture } from '@/ui/list/row-picture';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { formatHomeTournamentRange } from './pieces/tournament-dates';
import type { TournamentListItem } from './records';
import { canSignupHomeTournament } from './signup';

type Open = (item: TournamentListItem) => void;

type HomeTournamentCardProps = { item: TournamentListItem; onDetailPress?: Open; onSignupPress?: Open };

/** A tournament on the light pages: its head opens it, its button offers to sign up while that is possible. */
export const HomeTournamentCard = memo(function HomeTournamentCard(props: HomeTournamentCardProps) {
  const { item, onDetailPress, onSignupPress } = props;
  const name = item.name || '';
  const canSignup = canSignupHomeTournament(item);
  const signupDays = `报名：${formatHomeTournamentRange(item.signup_start_time, item.signup_end_time)}`;
  const days = `比赛：${formatHomeTournamentRange(item.start_date, item.end_date)}`;

  return (
    <Home.Card style={styles.card}>
      <Press
        accessibilityLabel={`查看${name}赛事详情`}
        description={[item.event_status_text, signupDays, days].filter(Boolean).join('，')}
        style={styles.head}
        onPress={() => onDetailPress?.(item)}
      >
        <Cover source={item.square_pic || item.pic} />
        <View style={styles.facts}>
          <Text numberOfLines={2} style={styles.name}>
            {name}
          </Text>
          <Fact icon="calendar-outline" text={signupDays} />
          <Fact icon="time-outline" text={days} />
          {!!item.event_status_text && (
            <Text style={[styles.chip, canSignup && styles.chipOpen]}>{item.event_status_text}</Text>
          )}
        </View>
      </Press>
      <View style={styles.actions}>
        <Text style={styles.count}>{signupCountText(item.signup_user_count)}</Text>
        {canSignup ? (
          <CardButton label="立即报名" name={name} isPrimary onPress={() => onSignupPress?.(item)} />
        ) : (
          <CardButton label="查看详情" name={name} onPress={() => onDetailPress?.(item)} />
        )}
      </View>
    </Home.Card>
  );
});

/** By hand: the first number that a browser formats would hold up the first screen for some 50 ms. */
const inThousands = (count: number) => String(count).replace(/\B(?=(\d{3})+$)/g, ',');

function signupCountText(count: number | null): string {
  return count !== null && count >= 0 ? `${inThousands(count)} 人已报名` : '报名人数待公布';
}

function Cover({ source }: { source?: string }) {
  if (source) return <RowPicture source={source} style={styles.cover} />;
  return (
    <View style={[styles.cover, styles.noCover]}>
      <Ionicons name="trophy" size={26} color={HOME_COLORS.primary} />
    </View>
  );
}

function Fact({ icon, text }: { icon: IoniconName; text: string }) {
  return (
    <View style={styles.fact}>
      <Ionicons name={icon} size={13} color={HOME_COLORS.secondary} style={styles.factIcon} />
      <Text style={styles.factText}>{text}</Text>
    </View>
  );
}

type CardButtonProps = { label: string; name: string; isPrimary?: boolean; onPress: () => void };

function CardButton({ label, name, isPrimary = false, onPress }: CardButtonProps) {
  const color = isPrimary ? HOME_COLORS.surface : HOME_COLORS.primary;
  return (
    <Press accessibilityLabel={label + name} style={styles.reach} onPress={onPress}>
      <LinearGradient
        colors={isPrimary ? [HOME_COLORS.primaryEnd, HOME_COLORS.primary] : ['#EEE9FC', '#E8E9FA']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.button}
      >
        <Text style={[styles.buttonLabel, { color }]}>{label}</Text>
        <Ionicons name="chevron-forward" size={13} color={color} />
      </LinearGradient>
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 12 },
  head: { flexDirection: 'row', gap: 12 },
  cover: { width: 72, height: 78, borderRadius: 12, backgroundColor: '#F1EAFF' },
  noCover: { alignItems: 'center', justifyContent: 'center' },
  facts: { flex: 1, minWidth: 0, gap: 3 },
  name: { ...TEXT.label, color: HOME_COLORS.text, fontWeight: '800' },
  fact: { flexDirection: 'row', alignItems: 'flex-start', gap: 4 },
  factIcon: { marginTop: 2 },
  factText: { ...TEXT.note, flex: 1, color: HOME_COLORS.secondary },
  chip: {
    ...TEXT.caption,
    alignSelf: 'flex-start',
    marginTop: 3,
    paddingHorizontal: 8,
    paddingVertical: 1,
    overflow: 'hidden',
    borderRadius: 8,
    backgroundColor: '#EFF0F8',
    color: HOME_COLORS.secondary,
  },
  chipOpen: { backgroundColor: '#F1E7FF', color: HOME_COLORS.primary },
  actions: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  count: { ...TEXT.note, color: HOME_COLORS.secondary },
  // As high as a finger, without moving what is seen.
  reach: { margin: -6, padding: 6 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingVertical: 7,
    paddingRight: 10,
    paddingLeft: 14,
    borderRadius: 16,
  },
  buttonLabel: { ...TEXT.small, fontWeight: '700' },
});
