import { act, render, screen } from '@testing-library/react-native';

import { InDoubt } from '@/core/errors';

import { toastFailure } from './failure-toast';
import { AppToast, type AppToastType, showAppToast } from './toast';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const after = (ms: number) => act(async () => jest.advanceTimersByTime(ms));

it('shows the newest toast in every view, for its own time', async () => {
  await render(
    <>
      <AppToast />
      <AppToast />
    </>,
  );
  await act(async () => showAppToast({ message: '已收藏' }));
  await after(500);
  await act(async () => showAppToast({ message: '网络异常', type: 'error' }));
  expect(screen.queryByText('已收藏')).toBeNull();
  expect(screen.getAllByText('网络异常')).toHaveLength(2);

  await act(async () => showAppToast({ message: '' }));
  await after(1799);
  expect(screen.getAllByRole('alert')).toHaveLength(2);
  await after(1);
  expect(screen.queryByRole('alert')).toBeNull();
});

it('leaves time to read a doubt, which may be told nowhere else', async () => {
  await render(<AppToast />);
  await act(async () => toastFailure(new InDoubt('网络请求失败，可能已经生效，请核对后再试'), '支付失败'));
  await after(4000);
  screen.getByRole('alert');
});

it('shows a toast of a type that it does not know', async () => {
  await render(<AppToast />);
  await act(async () => showAppToast({ message: '已收藏', type: 'none' as AppToastType }));
  screen.getByText('已收藏');
});
