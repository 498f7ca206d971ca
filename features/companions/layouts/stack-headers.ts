/*
 * Header and page options that several stacks share. DARK_PAGE spreads DARK_HEADER, so a change
 * there reaches both; LIGHT_PAGE names the renderer itself and doesn't follow.
 */
import { type AppStackOptions, renderAppStackHeader } from '@/ui/page/stack-header';
import { HOME_COLORS } from '@/ui/tokens';

import { GROUND } from '../colors';

/** Dark is how the header comes. */
export const DARK_HEADER: AppStackOptions = { header: renderAppStackHeader };

export const DARK_PAGE: AppStackOptions = { ...DARK_HEADER, contentStyle: { backgroundColor: GROUND } };

/**
 * The renderer comes dark, so a light page must set bar, tint and back button together.
 */
export const LIGHT_PAGE: AppStackOptions = {
  header: renderAppStackHeader,
  headerStyle: { backgroundColor: HOME_COLORS.surface },
  headerTintColor: HOME_COLORS.text,
  headerTitleStyle: { fontWeight: '400' },
  headerBackButtonStyle: { backgroundColor: HOME_COLORS.surface, borderColor: HOME_COLORS.muted },
  contentStyle: { backgroundColor: HOME_COLORS.background },
};
