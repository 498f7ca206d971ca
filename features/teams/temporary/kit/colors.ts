/** The temporary team's pages are dark. */
export const COLORS = Object.freeze({
  text: '#F4F0FF',
  muted: '#B9B5D6',
  soft: '#8F8AB8',
  accent: '#C9A8FF',
  primary: '#7C3AED',
  line: 'rgba(150, 100, 255, 0.28)',
  panel: 'rgba(16, 20, 52, 0.78)',
  /** Of what lies on a panel. */
  inset: 'rgba(255, 255, 255, 0.05)',
  tint: 'rgba(126, 89, 255, 0.18)',
  danger: '#F0647F',
  green: '#16A34A',
  red: '#DC2626',
  darkRed: '#991B1B',
});
