/** Of the dark pages on which companions are shown. */
export const COMPANION_COLORS = Object.freeze({
  ground: '#050A18',
  card: 'rgba(18, 24, 58, 0.86)',
  border: 'rgba(150, 110, 255, 0.26)',
  text: '#F4F0FF',
  secondary: '#B9B5D6',
  muted: '#8F8AB8',
  accent: '#A875FF',
  accentWash: 'rgba(126, 74, 255, 0.24)',
  violet: ['#7828F5', '#A75AFF'] as const,
  price: '#FFD479',
});

/** A style: the ground and edge of a card on those pages. */
export const DARK_CARD = Object.freeze({
  borderWidth: 1,
  borderColor: COMPANION_COLORS.border,
  borderRadius: 18,
  backgroundColor: COMPANION_COLORS.card,
});
