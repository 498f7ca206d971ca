import { StyleSheet, View } from 'react-native';

import { Text } from '../text';

export type DownloadProgress = {
  /** Up to 1; null, as the percentage is, while the size is not known. */
  fraction: number | null;
  percentage: number | null;
  totalBytesWritten: number;
  totalBytesExpectedToWrite: number | null;
  isIndeterminate: boolean;
};

export function formatProgressBytes(value: unknown): string {
  const bytes = Number(value);
  if (!Number.isFinite(bytes) || bytes < 0) return '0 B';
  if (bytes < 1024) return `${Math.floor(bytes)} B`;
  const power = bytes < 1024 ** 2 ? 1 : bytes < 1024 ** 3 ? 2 : 3;
  const size = bytes / 1024 ** power;
  return `${size.toFixed(size < 10 ? 1 : 0)} ${['B', 'KB', 'MB', 'GB'][power]}`;
}

/** The content of a dialog that waits for a download. */
export function AppDialogProgress({ progress }: { progress: DownloadProgress }) {
  const { percentage, isIndeterminate, totalBytesWritten, totalBytesExpectedToWrite } = progress;
  const written = formatProgressBytes(totalBytesWritten);
  return (
    <View style={styles.block}>
      <View
        accessibilityRole="progressbar"
        accessibilityLabel="应用更新下载进度"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percentage ?? undefined}
        style={styles.track}
      >
        <View style={[styles.fill, { width: `${isIndeterminate ? 38 : (percentage ?? 0)}%` }]} />
      </View>
      <View style={styles.row}>
        <Text style={styles.text}>{isIndeterminate ? '正在下载' : `已下载 ${percentage}%`}</Text>
        <Text style={styles.text}>
          {totalBytesExpectedToWrite ? `${written} / ${formatProgressBytes(totalBytesExpectedToWrite)}` : written}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  block: { width: '100%', marginTop: 16 },
  track: { height: 8, borderRadius: 4, backgroundColor: 'rgba(255, 255, 255, 0.12)' },
  fill: { minWidth: 4, height: '100%', borderRadius: 4, backgroundColor: '#8B5CF6' },
  row: { marginTop: 8, flexDirection: 'row', justifyContent: 'space-between' },
  text: { color: '#CFC7E6', fontSize: 12, lineHeight: 16, fontWeight: '700' },
});
