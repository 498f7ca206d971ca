import { HOME_COLORS } from '@/ui/tokens';

/** Beneath a dark page, and under the foot of a cover. */
export const GROUND = '#050A18';

/** The gradient of what stands out most. */
export const VIOLET = [HOME_COLORS.primary, HOME_COLORS.primaryEnd] as const;
