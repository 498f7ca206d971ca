import { ENTERTAINMENT_COLORS as COLORS } from '@/shell/tabs/voice-tab';
import { createKit } from '@/ui/skinned/create-kit';

/** The lilac tab; the rooms on it are dark cards. */
export const Lobby = createKit({
  text: COLORS.text,
  muted: COLORS.secondary,
  card: COLORS.surface,
  line: COLORS.border,
  inset: COLORS.background,
  main: [COLORS.primaryStart, COLORS.primaryEnd],
  onMain: '#FFFFFF',
  soft: '#F2ECFF',
  onSoft: COLORS.primary,
  danger: '#C4383A',
});
