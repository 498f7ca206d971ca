import { render, screen } from '@testing-library/react-native';
import { Suspense } from 'react';

import { lazyView } from './lazy-view';
import { Text } from './text';

it('shows a failed load once, and tries anew when it is drawn again', async () => {
  const load = jest
    .fn()
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValue(() => <Text>球赛</Text>);
  const View = lazyView(load, () => <Text>没有网络</Text>);
  const page = (
    <Suspense>
      <View />
    </Suspense>
  );
  const { unmount } = await render(page);
  expect(await screen.findByText('没有网络')).toBeTruthy();
  await unmount();
  await render(page);
  expect(await screen.findByText('球赛')).toBeTruthy();
});
