import { type Href, type NativeStackHeaderProps, router } from 'expo-router';
import type { ComponentProps } from 'react';

import { goBack } from '@/shell/go-back';
import { AppPageHeader } from '@/ui/page/page-header';
import { renderAppStackHeader } from '@/ui/page/stack-header';

type MineHeaderProps = ComponentProps<typeof AppPageHeader> & {
  /** Where back leads from a link. */
  above?: Href;
};

/** Of the dark pages that belong to the tab 我的. */
export const MineHeader = ({ above = '/me', ...header }: MineHeaderProps) => (
  <AppPageHeader backgroundColor="transparent" onBackPress={() => goBack(router, above)} {...header} />
);

/** The same way back for a stack that draws the headers itself. */
export const mineStackHeader = (above: Href) => (header: NativeStackHeaderProps) =>
  renderAppStackHeader({ ...header, navigation: { goBack: () => goBack(router, above) } });
