import { type RefObject, useLayoutEffect } from 'react';
import { View, type ViewInstance, type ViewProps } from 'react-native';

type RowProps = ViewProps & { ref: RefObject<ViewInstance | null>; index: number };

/**
 * The list reuses a row wherever it stands in the page. The Tab key and screen readers go by that: they would pass
 * over rows, and read a conversation in disorder.
 */
export function Row({ index, ...props }: RowProps) {
  const { ref } = props;
  useLayoutEffect(() => putInOrder((ref.current as unknown as Element).parentElement!), [index, ref]);
  return <View {...props} {...{ dataSet: { index } }} />;
}

const indexOf = (row: HTMLElement) => Number(row.dataset.index);
const longer = <T,>(one: T[], other: T[]) => (other.length > one.length ? other : one);

/** Moves as few rows as it can: a film in one that moves would stop. */
function putInOrder(list: Element) {
  const rows = [...list.children] as HTMLElement[];
  const sorted = [...rows].sort((one, other) => indexOf(one) - indexOf(other));
  if (rows.every((row, place) => row === sorted[place])) return;
  const chains: HTMLElement[][] = [];
  for (const row of rows) {
    const before = chains.filter((chain) => indexOf(chain.at(-1)!) < indexOf(row));
    chains.push([...before.reduce(longer, []), row]);
  }
  const staying = new Set(chains.reduce(longer, []));
  const focused = document.activeElement as HTMLElement;
  sorted.forEach((row, place) => {
    if (staying.has(row)) return;
    const before = sorted[place - 1];
    if (before) before.after(row);
    else list.prepend(row);
  });
  if (focused !== document.activeElement) focused.focus({ preventScroll: true });
}
