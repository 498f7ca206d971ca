import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Home } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Text } from '@/ui/text';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { NetbarCoverImage } from '../cover-image';
import { Pill } from '../pill';
import { netbarLotteryStyles as look } from '../venue-look';
import { type NetbarActivity, PHASE_LABELS, STATUS_LABELS, formatTime } from './records';

export type ActivityCardProps = {
  item: NetbarActivity;
  owner?: boolean;
  /** The deed that runs; a change of status goes by the id of its activity. */
  running?: string | null;
  onEdit?: (item: NetbarActivity) => void;
  onToggle?: (item: NetbarActivity, status: 'published' | 'hidden') => void;
};

export function ActivityCard({ owner = false, ...card }: ActivityCardProps) {
  const { item } = card;
  return (
    <Home.Card>
      <Headline item={item} badge={owner ? STATUS_LABELS.get(item.status) : PHASE_LABELS.get(item.phase)} />
      <TimeAndPlace item={item} />
      {owner ? <OwnerActions {...card} /> : <Details item={item} />}
    </Home.Card>
  );
}

export function ActivityPoster({ source }: { source: string }) {
  return source ? (
    <View style={styles.poster}>
      <NetbarCoverImage source={source} label="活动宣传图" />
    </View>
  ) : null;
}

function Headline({ item, badge = '' }: { item: NetbarActivity; badge?: string }) {
  return (
    <>
      <ActivityPoster source={item.poster_image} />
      <View style={styles.line}>
        <View style={look.grow}>
          <Home.Heading text={item.title} />
        </View>
        <Pill tone={item.phase === 'ongoing' ? 'green' : 'grey'} text={badge} />
      </View>
      {!!item.summary && <Text style={look.note}>{item.summary}</Text>}
    </>
  );
}

function TimeAndPlace({ item }: { item: NetbarActivity }) {
  return (
    <View style={styles.facts}>
      <Fact icon="calendar-outline" text={`${formatTime(item.start_at)} 至 ${formatTime(item.end_at)}`} />
      {item.activity_type === 'online' ? (
        <Fact icon="web" text="线上活动" />
      ) : (
        <Fact icon="map-marker-outline" text={item.location} />
      )}
    </View>
  );
}

function Fact({ icon, text }: { icon: MaterialIconName; text: string }) {
  return (
    <View style={styles.line}>
      <MaterialCommunityIcons name={icon} size={17} color={HOME_COLORS.secondary} />
      <Text style={[look.note, look.grow]}>{text}</Text>
    </View>
  );
}

function Description({ item }: { item: NetbarActivity }) {
  return item.description ? (
    <Text selectable style={look.text}>
      {item.description}
    </Text>
  ) : null;
}

function OwnerActions({ item, running, onEdit, onToggle }: Omit<ActivityCardProps, 'owner'>) {
  const isPublished = item.status === 'published';
  const publishLabel = item.status === 'draft' ? '发布' : '重新发布';
  return (
    <>
      <Description item={item} />
      <View style={look.row}>
        <Home.Button look="soft" label="编辑" style={look.grow} onPress={() => onEdit?.(item)} />
        <Home.Button
          look={isPublished ? 'soft' : 'main'}
          label={isPublished ? '下架' : publishLabel}
          busy={running === String(item.id)}
          style={look.grow}
          onPress={() => onToggle?.(item, isPublished ? 'hidden' : 'published')}
        />
      </View>
    </>
  );
}

function Details({ item }: { item: NetbarActivity }) {
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  return (
    <>
      <Home.Button look="word" label="查看活动详情" style={styles.more} onPress={() => setIsOpen(true)} />
      <AppBottomDrawer
        variant="light"
        visible={isOpen}
        maxHeight="92%"
        closeAccessibilityLabel="关闭活动详情"
        contentStyle={styles.sheet}
        onClose={close}
      >
        <ScrollView contentContainerStyle={look.section}>
          <Headline item={item} badge={PHASE_LABELS.get(item.phase)} />
          <Description item={item} />
          <TimeAndPlace item={item} />
        </ScrollView>
        <Home.Button look="soft" label="关闭" onPress={close} />
      </AppBottomDrawer>
    </>
  );
}

const styles = StyleSheet.create({
  poster: { overflow: 'hidden', borderRadius: 8, backgroundColor: '#F1EAFF' },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  facts: { gap: 4 },
  more: { alignSelf: 'flex-start' },
  sheet: { width: '100%', maxWidth: HOME_LAYOUT.maxWidth, alignSelf: 'center' },
});
