/** Yuan or diamonds: a whole number without decimals, any other with two. */
export function formatAmount(amount: number): string {
  // 8.2 × 15 is whole only after rounding.
  const rounded = Math.round(amount * 100) / 100;
  return Number.isInteger(rounded) ? String(rounded) : rounded.toFixed(2);
}
