import { act, renderHook } from '@testing-library/react-native';

import { saveImageUri } from '../save-image';
import { useImageSaving } from './image-saving';

jest.mock('../save-image', () => ({ saveImageUri: jest.fn() }));
jest.mock('../../permissions/permissions', () => ({ useAndroidPermission: () => ({}) }));

const save = jest.mocked(saveImageUri);
const picture = 'https://files.example/1.png';

it.each([
  [async () => ({ result: 'saved' as const, message: '图片已保存到相册' }), '图片已保存到相册', ''],
  [async () => ({ result: 'permission-denied' as const, message: '未获得权限' }), '未获得权限', picture],
  [async () => Promise.reject(new Error('404')), '图片保存失败，请检查网络后重试', picture],
])('saves once, tells how it went, and offers a failed one again (%#)', async (answer, text, target) => {
  jest.useFakeTimers();
  save.mockReset().mockImplementation(answer);
  const { result } = await renderHook(useImageSaving);
  await act(() => result.current.offer(picture));
  await act(async () => void (await Promise.all([result.current.save(), result.current.save()])));
  expect(save).toHaveBeenCalledTimes(1);
  expect(result.current).toMatchObject({ notice: { text }, target, isSaving: false });

  await act(() => jest.advanceTimersByTime(1800));
  expect(result.current.notice).toBeNull();
});

it.each(['file:///data/talvo/session', 'blob:https://a.example/1'])('does not offer to save %s', async (uri) => {
  const { result } = await renderHook(useImageSaving);
  await act(() => result.current.offer(uri));
  expect(result.current.target).toBe('');
});
