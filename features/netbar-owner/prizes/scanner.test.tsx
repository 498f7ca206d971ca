/*
 * Draws the scanner with stubs for the camera, the decoder and the toast, and goes through three
 * obstacles to opening it. The first press must give that obstacle's own message, and the second
 * must open the camera.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Camera } from 'expo-camera';

import { prepareQrDecoder } from '@/core/platform/qr-decoder';
import { showAppToast } from '@/ui/overlay/toast';

import { NetbarRedemptionScanner } from './scanner';

// Nothing is granted beforehand, so each opening goes on to the request, whose stub decides.
jest.mock('expo-camera', () => ({
  Camera: { getCameraPermissionsAsync: async () => ({ granted: false }), requestCameraPermissionsAsync: jest.fn() },
  CameraView: () => null,
}));
jest.mock('@/core/platform/qr-decoder', () => ({ prepareQrDecoder: jest.fn() }));
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));

const askPermission = Camera.requestCameraPermissionsAsync as jest.Mock;
const prepareDecoder = jest.mocked(prepareQrDecoder);

test.each([
  [
    '未取得摄像头权限，可在系统设置中开启，或手动输入兑奖码。',
    () => askPermission.mockResolvedValueOnce({ granted: false }),
  ],
  ['摄像头暂不可用，请手动输入兑奖码。', () => askPermission.mockRejectedValueOnce(new Error())],
  ['摄像头启动失败，请手动输入兑奖码。', () => prepareDecoder.mockRejectedValueOnce(new Error())],
])('after "%s" the camera stays closed, and can be tried again', async (message, obstruct) => {
  // The lasting answers are good ones; obstruct() then queues a single bad one, which the first
  // press uses up.
  askPermission.mockResolvedValue({ granted: true });
  prepareDecoder.mockResolvedValue();
  obstruct();
  await render(<NetbarRedemptionScanner onScanned={jest.fn()} />);
  const openCamera = () => fireEvent.press(screen.getByRole('button', { name: '打开摄像头扫描二维码' }));

  await openCamera();
  expect(showAppToast).toHaveBeenLastCalledWith({ type: 'error', message });
  await openCamera();
  // This button is drawn only while the camera is open.
  expect(await screen.findByText('关闭摄像头')).toBeOnTheScreen();
});
