import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

import { formatMallTraceTime } from '../kit/format';
import { MALL_COLORS, MALL_COLUMN, look } from '../kit/tokens';
import type { MallTrace } from '../shipments';

type TraceRowProps = { trace: MallTrace; isNewest: boolean; isOldest: boolean };

/** The rows together draw one card: the first rounds its top, the last its bottom. */
export const TraceRow = memo(function TraceRow({ trace, isNewest, isOldest }: TraceRowProps) {
  return (
    <View style={MALL_COLUMN}>
      <View style={[styles.row, isNewest && styles.top, isOldest && styles.bottom]}>
        <View style={styles.rail}>
          <View style={[styles.dot, isNewest && styles.newestDot]} />
          {!isOldest && <View style={styles.line} />}
        </View>
        <View style={styles.texts}>
          <Text selectable style={isNewest ? look.strong : look.label}>
            {trace.description}
          </Text>
          <Text style={look.small}>{formatMallTraceTime(trace.time)}</Text>
        </View>
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, backgroundColor: MALL_COLORS.surface },
  top: { paddingTop: 18, borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  bottom: { borderBottomLeftRadius: 16, borderBottomRightRadius: 16 },
  rail: { width: 14, alignItems: 'center' },
  dot: { width: 8, height: 8, marginVertical: 6, borderRadius: 4, backgroundColor: '#C9BCE4' },
  newestDot: { width: 14, height: 14, marginTop: 3, borderRadius: 7, backgroundColor: MALL_COLORS.primary },
  line: { flex: 1, width: 2, backgroundColor: MALL_COLORS.line },
  texts: { flex: 1, gap: 4, paddingBottom: 18 },
});
