/*
 * Picks columns and gap from the window's width, then divides the grid's own, possibly narrower,
 * width into cells.
 */
import { PAGE_WIDE_BREAKPOINT } from '@/ui/page/page-metrics';

export type Grid = { columns: number; gap: number };

const isWide = (windowWidth: number) => windowWidth >= PAGE_WIDE_BREAKPOINT;

export const companionGrid = (windowWidth: number): Grid =>
  isWide(windowWidth) ? { columns: 4, gap: 16 } : { columns: 2, gap: 12 };

export const giftGrid = (windowWidth: number): Grid => ({ columns: isWide(windowWidth) ? 4 : 3, gap: 10 });

export const gameGrid = (windowWidth: number): Grid =>
  isWide(windowWidth) ? { columns: 5, gap: 16 } : { columns: windowWidth < 390 ? 3 : 4, gap: 10 };

/**
 * Gaps lie only between columns: three columns with gap 10 in a width of 350 leave 330, so 110
 * each.
 */
export const getCellWidth = ({ columns, gap }: Grid, gridWidth: number): number =>
  (gridWidth - gap * (columns - 1)) / columns;
