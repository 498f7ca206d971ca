import { render, screen, userEvent } from '@testing-library/react-native';
import { type ReactNode } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { renderAppStackHeader } from './stack-header';

const Phone = ({ children }: { children: ReactNode }) => (
  <SafeAreaInsetsContext value={{ top: 24, right: 0, bottom: 0, left: 0 }}>{children}</SafeAreaInsetsContext>
);

it('heads a stack with its title, and a back button once there is a screen to go back to', async () => {
  const goBack = jest.fn();
  const shared = { navigation: { goBack }, route: { key: 'a', name: 'orders' } };
  await render(renderAppStackHeader({ ...shared, options: {} }), { wrapper: Phone });
  expect(screen.getByText('orders')).toBeTruthy();
  expect(screen.queryByRole('button', { name: '返回' })).toBeNull();

  const back = { title: undefined, href: undefined };
  await screen.rerender(renderAppStackHeader({ ...shared, options: { title: '我的订单' }, back }));
  expect(screen.getByText('我的订单')).toBeTruthy();
  await userEvent.press(screen.getByRole('button', { name: '返回' }));
  expect(goBack).toHaveBeenCalledTimes(1);
});
