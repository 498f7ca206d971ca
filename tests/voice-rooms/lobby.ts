import type { Page } from '@playwright/test';

export const ROOMS = '**/api/v2/realtime/rooms';

export const roomCards = (page: Page, includeHidden = false) =>
  page.getByRole('button', { name: /^进入/, includeHidden });
