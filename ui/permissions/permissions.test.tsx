import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';

import type { AndroidPermissionType, PermissionAnswer } from '@/core/platform/permission-types';
import { getSystemPermission } from '@/core/platform/permissions';
import { openAppPermissionSettings, systemPermissions } from '@/core/platform/system-permissions';

import type { AndroidPermissionScene } from './permission-scenes';
import { AndroidPermissionProvider, useAndroidPermission } from './permissions';

jest.mock('@/core/platform/system-permissions', () => {
  const permission = { read: jest.fn(), request: jest.fn() };
  return {
    systemPermissions: { camera: permission, microphone: permission, 'media-library-write': permission },
    openAppPermissionSettings: jest.fn(),
  };
});

const { read, request } = jest.mocked(systemPermissions.camera);
const openSettings = jest.mocked(openAppPermissionSettings);

const granted = { status: 'granted' };
const refused = { granted: false };
const refusedForGood = { granted: false, canAskAgain: false };

async function setup(held: PermissionAnswer, answer: PermissionAnswer | Promise<PermissionAnswer> = refused) {
  read.mockResolvedValue(held);
  request.mockReset().mockImplementation(async () => answer);
  openSettings.mockReset().mockRejectedValue(new Error('no settings'));
  const { result, unmount } = await renderHook(useAndroidPermission, { wrapper: AndroidPermissionProvider });
  const ask = result.current.requestAppPermission;
  /** The answer comes in a list, since awaiting it would wait for the dialog. */
  const open = async (scene: AndroidPermissionScene) => {
    const answers = [ask(scene)] as const;
    await act(async () => {});
    return answers;
  };
  return { ask, open, unmount };
}

const press = (label: string) => fireEvent.press(screen.getByText(label));

it('goes on at once where the permission is held', async () => {
  const { ask } = await setup(granted);
  expect(await ask('chat-camera')).toBe(true);
  expect(screen.queryByText('相机权限使用说明')).toBeNull();
});

it.each([
  ['同意并继续', granted, true],
  ['同意并继续', refused, false],
  ['暂不使用', granted, false],
])('explains first; %s with the system answering %o gives %s', async (label, answer, expected) => {
  const { open } = await setup(refused, answer);
  const [result] = await open('chat-camera');
  screen.getByText(/^为了让您在客服会话中拍照/);
  expect(request).not.toHaveBeenCalled();

  await press(label);
  expect(await result).toBe(expected);
  expect(request).toHaveBeenCalledTimes(label === '暂不使用' ? 0 : 1);
});

it('can not be left while the system asks, and leads to the settings once it asks no more', async () => {
  let answer: (answer: PermissionAnswer) => void = () => {};
  const { open } = await setup(refused, new Promise((resolve) => (answer = resolve)));
  const [result] = await open('save-image');
  await press('同意并继续');
  await press('暂不使用');
  await press('同意并继续');
  expect(request).toHaveBeenCalledTimes(1);

  await act(async () => answer(refusedForGood));
  screen.getByText(/^长按保存图片需要使用相册写入权限/);
  await press('去设置');
  expect(openSettings).toHaveBeenCalled();
  expect(await result).toBe(false);
});

it('asks once more after a question that was closed without an answer, and then believes the refusal', async () => {
  const { open } = await setup(refused, refusedForGood);
  for (const _ of ['closed', 'refused']) {
    await open('chat-camera');
    await press('同意并继续');
    await press('暂不使用');
    read.mockResolvedValue(refusedForGood);
  }
  await open('chat-camera');
  screen.getByText('去设置');
});

it('shares one dialog among requests of one type and refuses another type', async () => {
  const { ask, open, unmount } = await setup(refusedForGood);
  const [first] = await open('chat-camera');
  const [second] = await open('publish-camera');
  expect(await ask('chat-microphone')).toBe(false);
  screen.getByText(/^客服拍照发送需要使用相机权限/);

  await unmount();
  expect(await Promise.all([first, second])).toEqual([false, false]);
});

it('rejects a scene or a type that nobody registered', async () => {
  const { ask } = await setup(granted);
  await expect(ask('door' as AndroidPermissionScene)).rejects.toThrow('未注册的权限使用场景：door');
  await expect(getSystemPermission('door' as AndroidPermissionType)).rejects.toThrow('不支持的系统权限类型：door');
});
