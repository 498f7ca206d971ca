import { act, render, screen, userEvent } from '@testing-library/react-native';

import { AppWideOverlays } from '@/ui/overlay/modal';

import { type AppUpdate, checkAppUpdate } from './app-update';
import { requestAppUpdateManualCheck } from './app-update-manual-check';
import { UpdateDialog } from './update-dialog';

jest.mock('./app-update', () => ({ checkAppUpdate: jest.fn() }));

/** A manual check that ends with this. */
async function find(update: AppUpdate | null) {
  jest.mocked(checkAppUpdate).mockResolvedValue(update);
  await act(async () => {
    expect(await requestAppUpdateManualCheck()).toEqual({ hasUpdate: update !== null });
  });
}

const offer = { description: '更快', url: 'https://files.example/58.apk', isForced: false };

it('offers what a check finds, and leaves no way round a forced update', async () => {
  jest.mocked(checkAppUpdate).mockResolvedValue(offer);
  await render(<UpdateDialog />, { wrapper: AppWideOverlays });
  expect(screen.getByText('更快')).toBeTruthy();
  await userEvent.press(screen.getByText('稍后更新'));
  expect(screen.queryByText('更快')).toBeNull();

  await find(null);
  expect(screen.queryByText('更快')).toBeNull();
  await find({ ...offer, isForced: true });
  expect(screen.getByText('立即更新')).toBeTruthy();
  expect(screen.queryByText('稍后更新')).toBeNull();
});
