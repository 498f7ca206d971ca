/**
 * Finds how many columns a table's cells take up, spans included, and the least width that those
 * columns need.
 */
export const TABLE_COLUMN_WIDTH = 160;
export const MAX_CELL_SPAN = 1000;

type TableCell = { colSpan?: unknown; rowSpan?: unknown };

export function getRichTextTableMinWidth(columns: number): number {
  return Math.max(Math.trunc(columns) || 1, 1) * TABLE_COLUMN_WIDTH;
}

function readSpan(span: unknown): number {
  return Math.min(Math.max(Math.trunc(Number(span)) || 1, 1), MAX_CELL_SPAN);
}

/** The script in the page counts in the same way, from the rows as laid out. */
export function getRichTextTableColumnCount(rows: readonly (readonly TableCell[])[]): number {
  const coveredUntil: number[] = [];
  let count = 1;
  rows.forEach((cells, row) => {
    let column = 0;
    for (const cell of cells) {
      const span = readSpan(cell.colSpan);
      // A covered column sets `free` back to 0, since a cell needs adjacent free columns. Below a
      // first cell with `rowSpan` 2, the next row's cell skips column 0 and the count becomes 2.
      for (let free = 0; free < span; column++) {
        free = (coveredUntil[column] ?? 0) > row ? 0 : free + 1;
      }
      for (let covered = column - span; covered < column; covered++) {
        coveredUntil[covered] = row + readSpan(cell.rowSpan);
      }
      count = Math.max(count, column);
    }
  });
  return count;
}
