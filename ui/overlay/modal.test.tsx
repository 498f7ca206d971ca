import { render, screen } from '@testing-library/react-native';
import { useIsFocused } from 'expo-router';

import { Text } from '../text';
import { AppModal, AppWideOverlays } from './modal';

jest.mock('expo-router', () => ({ useIsFocused: jest.fn() }));

const windows = () => (
  <>
    <AppModal visible>
      <Text>本页的</Text>
    </AppModal>
    <AppWideOverlays>
      <AppModal visible>
        <Text>全局的</Text>
      </AppModal>
    </AppWideOverlays>
  </>
);

it("hides a screen's window while the screen has no focus, but none of the root's", async () => {
  await render(<></>);
  for (const isFocused of [true, false, true]) {
    jest.mocked(useIsFocused).mockReturnValue(isFocused);
    await screen.rerender(windows());
    expect(screen.queryByText('本页的') !== null).toBe(isFocused);
    screen.getByText('全局的');
  }
});
