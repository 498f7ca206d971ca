/** Every size of running text, with its line. What fits none of them, such as a score or a price, names its own. */
export const TEXT = {
  tiny: { fontSize: 10, lineHeight: 14 },
  caption: { fontSize: 11, lineHeight: 16 },
  note: { fontSize: 12, lineHeight: 17 },
  small: { fontSize: 13, lineHeight: 18 },
  body: { fontSize: 14, lineHeight: 20 },
  label: { fontSize: 15, lineHeight: 21 },
  title: { fontSize: 16, lineHeight: 22 },
  heading: { fontSize: 18, lineHeight: 25 },
} as const;
