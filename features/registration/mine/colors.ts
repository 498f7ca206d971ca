/** Of the dark pages behind "我的". */
export const COLORS = {
  text: '#F4F0FF',
  muted: '#B9B5D6',
  faint: '#8F8AB8',
  accent: '#C9A8FF',
  primary: '#7A34FF',
  wash: 'rgba(126, 89, 255, 0.18)',
  line: 'rgba(126, 98, 196, 0.28)',
  panel: 'rgba(16, 22, 48, 0.72)',
  card: 'rgba(30, 33, 74, 0.72)',
  danger: '#F0647F',
};

/** A style: the frame of panels and cards. */
export const FRAME = { borderWidth: 1, borderColor: COLORS.line, borderRadius: 16, backgroundColor: COLORS.panel };
