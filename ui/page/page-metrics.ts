export const PAGE_WIDE_BREAKPOINT = 768;
export const PAGE_NARROW_HORIZONTAL_INSET = 20;
export const PAGE_WIDE_HORIZONTAL_INSET = 24;
export const PAGE_MAX_CONTENT_WIDTH = 1200;

/** A page drawn ahead of time, without a window, is drawn for a phone. */
export const PAGE_STATIC_RENDER_WIDTH = 390;

export const resolvePageWindowWidth = (width: number) =>
  Number.isFinite(width) && width > 0 ? width : PAGE_STATIC_RENDER_WIDTH;

export const getPageHorizontalInset = (width: number) =>
  resolvePageWindowWidth(width) >= PAGE_WIDE_BREAKPOINT ? PAGE_WIDE_HORIZONTAL_INSET : PAGE_NARROW_HORIZONTAL_INSET;

type ContentWidthOptions = { maxWidth?: number; minWidth?: number; horizontalInset?: number };

/** What a window leaves for the content of a page; `minWidth` wins over `maxWidth`. */
export function getPageContentWidth(
  width: number,
  { maxWidth = PAGE_MAX_CONTENT_WIDTH, minWidth = 0, horizontalInset = -1 }: ContentWidthOptions = {},
): number {
  const inset = horizontalInset >= 0 ? horizontalInset : getPageHorizontalInset(width);
  return Math.max(minWidth, Math.min(maxWidth, resolvePageWindowWidth(width) - 2 * inset));
}
