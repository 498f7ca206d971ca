/*
 * Renders the replay player with the video library mocked, then plays the phone's part: it picks
 * up the props last given to VideoView and the listener last given to AppState, and calls them in
 * turn.
 */
import { render } from '@testing-library/react-native';
import { VideoView } from 'expo-video';
import { AppState } from 'react-native';

import { TournamentMatchVideo } from './match-video';

/**
 * Stays on loading throughout, so the expected pause has to come without any playback. The mock
 * prefix lets the hoisted jest.mock factory refer to it.
 */
const mockPlayer = { status: 'loading', pause: jest.fn(), addListener: () => ({ remove() {} }) };
jest.mock('expo-video', () => ({ VideoView: jest.fn(), useVideoPlayer: () => mockPlayer }));
jest.mock('expo-router', () => ({ useIsFocused: () => true }));

it('pauses a buffering replay when the app is left, but not for its own full screen', async () => {
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove() {} });
  await render(<TournamentMatchVideo source="https://files.example/1.mp4" onError={() => {}} />);
  const view = jest.mocked(VideoView).mock.lastCall![0];
  const leaveApp = () => listen.mock.lastCall![1]('background');

  view.onFullscreenEnter?.();
  leaveApp();
  expect(mockPlayer.pause).not.toHaveBeenCalled();

  view.onFullscreenExit?.();
  leaveApp();
  expect(mockPlayer.pause).toHaveBeenCalledTimes(1);
});
