import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { LightCard } from '@/ui/page/light-card';
import { Text } from '@/ui/text';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { NetbarCoverImage } from '../cover-image';
import { PanelButton } from '../panel-button';
import { panelStyles } from '../panel-styles';
import { Pill } from '../pill';
import { type NetbarActivity, PHASE_LABELS, STATUS_LABELS, formatTime } from './records';

export type ActivityCardProps = {
  item: NetbarActivity;
  owner?: boolean;
  onEdit?: (item: NetbarActivity) => void;
  onToggle?: (item: NetbarActivity, status: 'published' | 'hidden') => void;
};

export function ActivityCard({ owner = false, ...card }: ActivityCardProps) {
  const { item } = card;
  return (
    <LightCard style={panelStyles.stack}>
      <Headline item={item} badge={owner ? STATUS_LABELS.get(item.status) : PHASE_LABELS.get(item.phase)} />
      <TimeAndPlace item={item} />
      {owner ? <OwnerActions {...card} /> : <Details item={item} />}
    </LightCard>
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
        <Text style={[panelStyles.title, panelStyles.grow]}>{item.title}</Text>
        <Pill tone={item.phase === 'ongoing' ? 'green' : 'grey'} text={badge} />
      </View>
      {!!item.summary && <Text style={panelStyles.note}>{item.summary}</Text>}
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
      <Text style={[panelStyles.note, panelStyles.grow]}>{text}</Text>
    </View>
  );
}

function Description({ item }: { item: NetbarActivity }) {
  return item.description ? (
    <Text selectable style={panelStyles.text}>
      {item.description}
    </Text>
  ) : null;
}

function OwnerActions({ item, onEdit, onToggle }: Omit<ActivityCardProps, 'owner'>) {
  const isPublished = item.status === 'published';
  const publishLabel = item.status === 'draft' ? '发布' : '重新发布';
  return (
    <>
      <Description item={item} />
      <View style={panelStyles.row}>
        <PanelButton label="编辑" style={panelStyles.grow} onPress={() => onEdit?.(item)} />
        <PanelButton
          look={isPublished ? 'soft' : 'main'}
          label={isPublished ? '下架' : publishLabel}
          style={panelStyles.grow}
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
      <PanelButton look="link" label="查看活动详情" style={styles.more} onPress={() => setIsOpen(true)} />
      <AppBottomDrawer
        variant="light"
        visible={isOpen}
        maxHeight="92%"
        closeAccessibilityLabel="关闭活动详情"
        contentStyle={styles.sheet}
        onClose={close}
      >
        <ScrollView contentContainerStyle={panelStyles.stack}>
          <Headline item={item} badge={PHASE_LABELS.get(item.phase)} />
          <Description item={item} />
          <TimeAndPlace item={item} />
        </ScrollView>
        <PanelButton label="关闭" onPress={close} />
      </AppBottomDrawer>
    </>
  );
}

const styles = StyleSheet.create({
  poster: { overflow: 'hidden', borderRadius: 8, backgroundColor: '#F1EAFF' },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 6 },
  facts: { gap: 4 },
  /** The link is higher than its words, and reaches into the card's padding. */
  more: { alignSelf: 'flex-start', marginVertical: -10 },
  sheet: { width: '100%', maxWidth: HOME_LAYOUT.maxWidth, alignSelf: 'center' },
});
