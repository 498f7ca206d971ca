export const MALL_COLORS = Object.freeze({
  primary: '#7828F5',
  primarySoft: '#EEE4FF',
  background: '#F7F4FF',
  surface: '#FFFFFF',
  ink: '#28164F',
  muted: '#655A79',
  line: '#E9E0FA',
  warning: '#A64D37',
  success: '#2E8B57',
});

/** A style: the centred column that a page's content stands in, at most 760 wide between its insets. */
export const MALL_COLUMN = Object.freeze({ width: '100%', maxWidth: 792, alignSelf: 'center', paddingHorizontal: 16 });
