import Ionicons from '@expo/vector-icons/Ionicons';
import { useCallback, useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { accountSessionGuard } from '@/core/account/guard';
import { AccountChanged, errorText } from '@/core/errors';
import { useLoader } from '@/core/loading/use-loader';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import type { IoniconName } from '@/ui/icon-names';
import { Home } from '@/ui/kits';
import { PageState } from '@/ui/page/page-state';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { getNetbarOwnerDashboard } from '../api';
import type { OwnerPanelProps } from '../panel';
import { beijingDate, changeText, metricText, moveDate } from './figures';
import { RankingCard } from './ranking-card';
import {
  type MetricKey,
  NETBAR_DASHBOARD_METRICS,
  type NetbarOwnerDashboard,
  type Series,
  readNetbarOwnerDashboard,
} from './records';
import { TrendCard } from './trend-card';

const ICONS: Record<MetricKey, IoniconName> = {
  paid_amount: 'diamond-outline',
  share_amount: 'wallet-outline',
  customer_count: 'people-outline',
  order_count: 'receipt-outline',
};

/** One day of the venue's business. The hub mounts it anew for another venue or account. */
export function NetbarOwnerDashboardLive({ venueId, onIncome }: OwnerPanelProps & { onIncome: () => void }) {
  const [load, loader] = useLoader<NetbarOwnerDashboard>(accountSessionGuard);
  const [date, setDate] = useState(() => beijingDate());
  const [series, setSeries] = useState<Series>('paid_amount');
  const [readyHeight, setReadyHeight] = useState(0);
  const today = beijingDate();

  const reload = useCallback(() => {
    const ask = async () => readNetbarOwnerDashboard(await getNetbarOwnerDashboard(date), venueId, date);
    void loader.load('refresh', ask, { drop: 'now' });
  }, [loader, venueId, date]);
  useEffect(reload, [reload]);

  const move = (step: -1 | 1) => setDate((shown) => moveDate(shown, step));

  return (
    // While another day is read the panel keeps its height, or the page would jump away under the finger.
    <View
      style={[styles.cards, load.is === 'loading' && { minHeight: readyHeight }]}
      onLayout={({ nativeEvent }) => load.is === 'ready' && setReadyHeight(nativeEvent.layout.height)}
    >
      <Home.Card>
        <View style={styles.line}>
          <Text accessibilityRole="header" style={look.label}>
            {date === today ? '今日电竞师营收' : '电竞师营收'}
          </Text>
          <Ionicons name="help-circle-outline" size={14} color={TournamentColors.textSoft} />
          <View style={[styles.line, styles.day]}>
            <Ionicons name="calendar-outline" size={14} color={HOME_COLORS.secondary} />
            <Text style={look.note}>{date.replaceAll('-', '.')}</Text>
            <DayButton sign="‹" label="前一天" onPress={() => move(-1)} />
            <DayButton sign="›" label="后一天" disabled={date >= today} onPress={() => move(1)} />
          </View>
        </View>

        {load.is === 'ready' ? (
          <Metrics dashboard={load.data} />
        ) : load.is === 'failed' && !(load.error instanceof AccountChanged) ? (
          <PageState
            is="failed"
            kit={Home}
            text={errorText(load.error, '经营统计读取失败')}
            actionLabel="重试"
            onActionPress={reload}
          />
        ) : (
          <PageState is="loading" kit={Home} text="正在读取经营数据…" />
        )}

        <View style={styles.line}>
          <Text style={[look.note, look.grow]}>订单实付与网吧分成分别统计</Text>
          <Home.Button look="word" label="查看明细 ›" onPress={onIncome} />
        </View>
      </Home.Card>

      {load.is === 'ready' && (
        <>
          <TrendCard points={load.data.hourly_trend} field={series} onSelect={setSeries} />
          <RankingCard dashboard={load.data} />
        </>
      )}
    </View>
  );
}

type DayButtonProps = { sign: string; label: string; disabled?: boolean; onPress: () => void };

function DayButton({ sign, label, disabled, onPress }: DayButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      hitSlop={{ top: 6, bottom: 6 }}
      style={({ pressed }) => [styles.dayButton, (pressed || disabled) && styles.faded]}
      onPress={onPress}
    >
      <Text style={styles.sign}>{sign}</Text>
    </Pressable>
  );
}

/** In one row where there is room; on a phone in pairs, so that no figure is cut or tiny. */
function Metrics({ dashboard: { metrics, change_percent } }: { dashboard: NetbarOwnerDashboard }) {
  return (
    <View style={styles.metrics}>
      {[NETBAR_DASHBOARD_METRICS.slice(0, 2), NETBAR_DASHBOARD_METRICS.slice(2)].map((pair, index) => (
        <View key={index} style={styles.pair}>
          {pair.map(([key, label, unit]) => (
            <View key={key} style={styles.metric}>
              <View style={styles.line}>
                <Ionicons name={ICONS[key]} size={14} color={HOME_COLORS.primary} />
                <Text style={look.note}>{label}</Text>
              </View>
              <Figure text={metricText(metrics[key], key)} unit={unit} />
              <Text style={styles.small}>{changeText(change_percent[key])}</Text>
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/** A long one is set smaller: broken over two lines it would read as two figures. */
function Figure({ text, unit }: { text: string; unit: string }) {
  return (
    <View style={styles.figure}>
      <Text style={[styles.value, text.length > 8 && styles.long]}>{`${text} `}</Text>
      <Text style={styles.small}>{unit}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: 12 },
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 4 },
  day: { marginLeft: 'auto' },
  dayButton: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '#F1EAFF',
  },
  faded: { opacity: 0.25 },
  sign: { marginTop: -3, color: HOME_COLORS.primary, fontSize: 22, lineHeight: 26 },
  metrics: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  pair: { flexGrow: 1, flexShrink: 1, flexBasis: 300, flexDirection: 'row', gap: 8 },
  metric: { flex: 1, gap: 2, padding: 12, borderRadius: 14, backgroundColor: '#F7F3FF' },
  figure: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline' },
  value: { color: HOME_COLORS.text, fontSize: 21, lineHeight: 29, fontWeight: '800', fontVariant: ['tabular-nums'] },
  long: { fontSize: 16 },
  small: { ...TEXT.caption, color: HOME_COLORS.secondary, fontWeight: '400' },
});
