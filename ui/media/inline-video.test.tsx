import { render, screen, userEvent } from '@testing-library/react-native';
import { VideoView } from 'expo-video';
import { AppState } from 'react-native';

import { InlineVideo } from './inline-video';

const mockPlayer = { status: 'loading', pause: jest.fn(), addListener: () => ({ remove() {} }) };
jest.mock('expo-video', () => ({ VideoView: jest.fn(), useVideoPlayer: () => mockPlayer }));
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

it('pauses a buffering video when the app is left, but not one in a window of its own', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  await render(<InlineVideo source="https://files.example/1.mp4" />);
  const view = jest.mocked(VideoView).mock.lastCall![0];
  const leaveApp = () => listen.mock.lastCall![1]('background');

  view.onFullscreenEnter?.();
  leaveApp();
  expect(mockPlayer.pause).not.toHaveBeenCalled();

  view.onFullscreenExit?.();
  leaveApp();
  expect(mockPlayer.pause).toHaveBeenCalledTimes(1);
});

it('says that a video cannot be played, and tries anew', async () => {
  mockPlayer.status = 'error';
  await render(<InlineVideo source="https://files.example/1.mp4" />);
  expect(screen.getByRole('alert')).toHaveTextContent('视频暂时无法播放');
  mockPlayer.status = 'readyToPlay';
  await userEvent.press(screen.getByText('重试'));
  expect(screen.queryByRole('alert')).toBeNull();
});
