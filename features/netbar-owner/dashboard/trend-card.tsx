/*
 * Draws a day's takings as a line of thin rotated views, with tabs that switch between two series.
 * The selected series is owned by the parent: a tab reports through onSelect, and the new field
 * comes back as a prop. RevenueChart picks that field out of the points, and waits for its
 * measured width before it asks lineThrough for the pieces.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { TabRow } from '@/ui/controls/tab-row';
import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { PLOT_HEIGHT, lineThrough } from './figures';
import { NETBAR_DASHBOARD_METRICS, type NetbarOwnerDashboard, type Series } from './records';

/**
 * Relies on the order of the metrics: the first two must be the keys of Series, or a tab would
 * select a field that the points lack.
 */
const [PAID, SHARE] = NETBAR_DASHBOARD_METRICS;
const TABS = [PAID, SHARE].map(([key, label, unit]) => ({ key, label, unit }));
const HOURS = ['00:00', '06:00', '12:00', '18:00', '23:00'];

type RevenueChartProps = { points: NetbarOwnerDashboard['hourly_trend']; field: Series };

export function TrendCard({ points, field, onSelect }: RevenueChartProps & { onSelect: (field: Series) => void }) {
  return (
    <Home.Card title="营收趋势" note={TABS.find(({ key }) => key === field)?.unit}>
      <TabRow tabs={TABS} selected={field} look={Home.tabs.pill} onSelect={onSelect} />
      <RevenueChart points={points} field={field} />
    </Home.Card>
  );
}

function RevenueChart({ points, field }: RevenueChartProps) {
  // Zero until the first layout, which comes after the first render; until then the plot shows
  // just its grid lines.
  const [width, setWidth] = useState(0);
  const values = points.map((point) => point[field]);
  // The 0 keeps an empty list from giving -Infinity. As the reader refuses negative amounts, a
  // peak of 0 means that no hour had any takings.
  const peak = Math.max(0, ...values);

  if (peak === 0) {
    return (
      <View accessible accessibilityLabel="24小时暂无营收记录" style={styles.quiet}>
        <Text style={look.note}>当日暂无营收记录</Text>
      </View>
    );
  }

  // A screen reader gets the chart as one image with its peak, such as 1280.50 for 1280.5.
  return (
    <View accessible accessibilityRole="image" accessibilityLabel={`24小时营收趋势，最高${peak.toFixed(2)}`}>
      <Text style={look.note}>{`最高 ${peak.toFixed(2)}`}</Text>
      <View style={styles.plot} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        {[0, PLOT_HEIGHT / 2, PLOT_HEIGHT].map((top) => (
          <View key={top} style={[styles.grid, { top }]} />
        ))}
        {width > 0 &&
          lineThrough(values, width).map(({ degrees, ...place }, hour) => (
            <View key={hour} style={[styles.bar, place, { transform: [{ rotate: `${degrees}deg` }] }]} />
          ))}
      </View>
      <View style={styles.hours}>
        {HOURS.map((hour) => (
          <Text key={hour} style={styles.hour}>
            {hour}
          </Text>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  quiet: { minHeight: 82, alignItems: 'center', justifyContent: 'center' },
  plot: { height: PLOT_HEIGHT, marginVertical: 8 },
  grid: { position: 'absolute', right: 0, left: 0, height: 1, backgroundColor: HOME_COLORS.muted },
  bar: { position: 'absolute', height: 2, borderRadius: 1, backgroundColor: HOME_COLORS.primary },
  hours: { flexDirection: 'row', justifyContent: 'space-between' },
  hour: { ...TEXT.caption, color: HOME_COLORS.secondary },
});
