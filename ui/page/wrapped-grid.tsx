import { Children, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

type WrappedGridProps = { columns: number; gap: number; children: ReactNode };

/** A short grid inside a page that scrolls by itself. Shares, not points: rounding must not cost a column. */
export function WrappedGrid({ columns, gap, children }: WrappedGridProps) {
  return (
    <View style={[styles.grid, { margin: -gap / 2 }]}>
      {Children.map(children, (child) => (
        <View style={{ width: `${Math.floor(1e4 / columns) / 100}%`, padding: gap / 2 }}>{child}</View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
});
