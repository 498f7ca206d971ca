import type { Page } from '@playwright/test';

export const VENUES = '**/api/v4/netbar/venues?*';
export const VENUE = '/netbar/A1007';

export const venueRows = (page: Page) => page.getByRole('button', { name: /^查看网吧/ });
export const searchField = (page: Page) => page.getByRole('textbox', { name: '搜索网吧' });

/** The switch stands before the tab bar, which has a "首页" too. */
export const switchTo = (page: Page, name: '首页' | '网吧') => page.getByRole('tab', { name }).first().click();
