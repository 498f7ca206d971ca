import { type AppStackOptions, renderAppStackHeader } from '@/ui/page/stack-header';
import { HOME_COLORS } from '@/ui/tokens';

import { COMPANION_COLORS } from './colors';

const shown = { header: renderAppStackHeader, headerShadowVisible: false };

export const DARK_HEADER: AppStackOptions = {
  ...shown,
  headerStyle: { backgroundColor: COMPANION_COLORS.ground },
  headerTintColor: COMPANION_COLORS.text,
  headerTitleStyle: { fontWeight: '900' },
};

export const DARK_PAGE: AppStackOptions = {
  ...DARK_HEADER,
  contentStyle: { backgroundColor: COMPANION_COLORS.ground },
};

export const LIGHT_PAGE: AppStackOptions = {
  ...shown,
  headerStyle: { backgroundColor: HOME_COLORS.surface },
  headerTintColor: HOME_COLORS.text,
  headerTitleStyle: { fontWeight: '400' },
  headerBackButtonStyle: { backgroundColor: HOME_COLORS.surface, borderColor: HOME_COLORS.muted },
  contentStyle: { backgroundColor: HOME_COLORS.background },
};
