/*
 * Draws what stands below a list of matches: a loading line, a failure with a retry button, or a
 * hint whether more can be loaded. It keeps no state, so the props alone decide which is shown,
 * and the retry is handed back to the caller.
 */
import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Pressable, StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';

type LiveScheduleListFooterProps = {
  hasMore: boolean;
  loadingMore: boolean;
  /** While it stands, scrolling loads nothing. */
  failure?: string;
  onRetry: () => void;
};

export function LiveScheduleListFooter({ hasMore, loadingMore, failure, onRetry }: LiveScheduleListFooterProps) {
  // Loading is looked at first, so a failure passed in from an earlier try gives way to the
  // loading line while the next one runs.
  if (loadingMore) {
    return (
      <View style={styles.footer}>
        <MaterialCommunityIcons name="sync" size={16} color="#9D98C4" />
        <Text style={styles.text}>加载中</Text>
      </View>
    );
  }
  // A failure counts only while there is more to load. Once `hasMore` is false the end text is
  // shown even if `failure` is set, and an empty failure text counts as none.
  if (hasMore && failure) return <LoadFailure text={failure} onRetry={onRetry} />;
  return (
    <View style={styles.footer}>
      <Text style={styles.text}>{hasMore ? '上滑加载更多' : '暂无更多数据'}</Text>
    </View>
  );
}

/** Stands beside rows that outlived the failure; centred, because the way back to the top floats at the right. */
export function LoadFailure({ text, onRetry }: { text: string; onRetry: () => void }) {
  // The text may shrink and wrap, so a long message doesn't push the retry button out of the row.
  // `hitSlop` makes the small word easier to hit.
  return (
    <View accessibilityRole="alert" style={styles.failure}>
      <MaterialCommunityIcons name="alert-circle-outline" size={18} color="#FF8FA9" />
      <Text style={styles.failureText}>{text}</Text>
      <Pressable accessibilityRole="button" hitSlop={12} onPress={onRetry}>
        <Text style={styles.retry}>重试</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, paddingVertical: 18 },
  text: { color: '#9D98C4', fontSize: 13, lineHeight: 18 },
  failure: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginVertical: 10,
    paddingHorizontal: 14,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: 'rgba(255, 92, 122, 0.35)',
    borderRadius: 12,
    backgroundColor: 'rgba(255, 59, 122, 0.1)',
  },
  failureText: { flexShrink: 1, color: '#FFC2D0', fontSize: 13, lineHeight: 18 },
  retry: { marginLeft: 8, color: '#C9A8FF', fontSize: 13, lineHeight: 18, fontWeight: '700' },
});
