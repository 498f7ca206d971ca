import { type RefObject, useLayoutEffect } from 'react';
import { View, type ViewInstance, type ViewProps } from 'react-native';

type RowProps = ViewProps & { ref: RefObject<ViewInstance | null>; index: number };

/**
 * The list reuses a row wherever it stands in the page. The Tab key and screen readers go by that: they would pass
 * over rows, and read a conversation in disorder.
 */
export function Row({ index, ...props }: RowProps) {
  const { ref } = props;
  useLayoutEffect(() => {
    const row = ref.current as unknown as HTMLElement;
    row.dataset.index = String(index);
    putInPlace(row);
    // Of several that are reused at once, each looks for its place among those that have one.
    return () => void delete row.dataset.index;
  }, [index, ref]);
  return <View {...props} />;
}

/** A row that stands right stays: one that moves loses the focus, and a film in it would stop. */
function putInPlace(row: HTMLElement) {
  const focused = document.activeElement as HTMLElement;
  const rows = ([...row.parentElement!.children] as HTMLElement[]).filter((one) => one.dataset.index);
  const next = rows.find((one) => Number(one.dataset.index) > Number(row.dataset.index));
  if (rows[rows.indexOf(row) + 1] === next) return;
  row.parentElement!.insertBefore(row, next ?? null);
  if (row.contains(focused)) focused.focus({ preventScroll: true });
}
