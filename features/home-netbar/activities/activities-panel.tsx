import { View } from 'react-native';

import { keysOf } from '@/core/loading/rows';

import { getNetbarActivities } from '../api';
import { netbarLotteryStyles as look } from '../venue-look';
import { VenueListPanel } from '../venue/venue-list-panel';
import { ActivityCard, type ActivityCardProps } from './activity-card';
import type { NetbarActivity } from './records';

export function NetbarActivitiesLive({ venueId }: { venueId: number }) {
  return (
    <VenueListPanel
      venueId={venueId}
      ask={getNetbarActivities}
      loadingText="正在加载活动"
      failureText="活动读取失败"
      empty={{ icon: 'calendar-clear-outline', text: '暂无网吧活动' }}
    >
      {(items) => <ActivityCards items={items} />}
    </VenueListPanel>
  );
}

type ActivityCardsProps = Omit<ActivityCardProps, 'item'> & { items: NetbarActivity[] };

export function ActivityCards({ items, ...card }: ActivityCardsProps) {
  const keys = keysOf(items, ({ id }) => id);
  return (
    <View style={look.section}>
      {items.map((item, index) => (
        <ActivityCard key={keys[index]} item={item} {...card} />
      ))}
    </View>
  );
}
