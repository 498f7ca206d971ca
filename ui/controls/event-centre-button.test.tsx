import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { EventCenterFloatingButton } from './event-centre-button';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('react-native/Libraries/Utilities/useWindowDimensions', () => ({
  __esModule: true,
  default: () => ({ width: 390, height: 800, scale: 2, fontScale: 1 }),
}));

const metrics = { frame: { x: 0, y: 0, width: 390, height: 800 }, insets: { top: 0, bottom: 20, left: 0, right: 0 } };

const button = () => screen.getByLabelText('进入赛事中心');
const frame = () => button().parent!;
const place = () => StyleSheet.flatten(frame().props.style);
const at = (pageX: number) => ({ nativeEvent: { pageX } });

/** As the system does it: the frame is offered the moving touch, and hears its end only if it took it. */
async function swipe(distance: number) {
  const touch = { touchActive: true, currentTimeStamp: 1, previousPageX: 0, currentPageX: distance };
  const touchHistory = { touchBank: [touch], numberActiveTouches: 1, indexOfSingleActiveTouch: 0 };
  const event = { nativeEvent: { touches: [touch] }, touchHistory: { ...touchHistory, mostRecentTimeStamp: 1 } };
  const handlers = frame().props;
  handlers.onStartShouldSetResponderCapture(event);
  handlers.onMoveShouldSetResponderCapture(event);
  if (!handlers.onMoveShouldSetResponder(event)) return;
  handlers.onResponderGrant(event);
  await act(async () => handlers.onResponderRelease(event));
}

it('comes out with the first tap, opens the event centre with the second and goes with a swipe', async () => {
  await render(
    <SafeAreaProvider initialMetrics={metrics}>
      <EventCenterFloatingButton />
    </SafeAreaProvider>,
  );
  expect(place()).toMatchObject({ right: -38, bottom: 38 });

  frame().parent!.props.onStartShouldSetResponderCapture(at(350));
  await fireEvent.press(button(), at(380));
  expect(place().right).toBe(-38);

  await fireEvent.press(button(), at(350));
  expect(place().right).toBe(28);
  expect(router.push).not.toHaveBeenCalled();

  await fireEvent.press(button(), at(350));
  expect(router.push).toHaveBeenCalledWith('/events');

  await swipe(10);
  expect(place().right).toBe(28);
  await swipe(30);
  expect(place().right).toBe(-38);
});
