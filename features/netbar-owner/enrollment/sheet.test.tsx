import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';

import { readNetbarEnrollmentStatus } from '@/features/home-netbar/records';

import { EnrollmentSheet } from './sheet';
import type { Enrollment } from './use-enrollment';

jest.mock('@/core/platform/pick-picture', () => ({ preloadPicker() {} }));
jest.mock('react-native-safe-area-context', () => ({ useSafeAreaInsets: () => ({ top: 0, bottom: 0 }) }));

const showSheet = (enrollment: Partial<Enrollment>) =>
  render(<EnrollmentSheet enrollment={enrollment as Enrollment} />);

it('brings a paper into sight once, and not again when the form above it moves it', async () => {
  await showSheet({ preview: 'data:image/png;base64,' });
  let frame = screen.getByText('私有材料预览');
  while (!frame.props.onLayout) frame = frame.parent!;
  for (const y of [1800, 1842]) await fireEvent(frame, 'layout', { nativeEvent: { layout: { y } } });
  expect(ScrollView.prototype.scrollToEnd).toHaveBeenCalledTimes(1);
});

it('does not call somebody unverified of whom the status says nothing', async () => {
  await showSheet({ status: readNetbarEnrollmentStatus({ application: { status: 'pending' } }) });
  expect(screen.getByText('申请审核中')).toBeTruthy();
  expect(screen.queryByText('前往实名认证')).toBeNull();
});
