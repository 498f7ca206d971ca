import { act, renderHook } from '@testing-library/react-native';

import { saveImageUri } from '../save-image';
import { useImageSaving } from './image-saving';

jest.mock('../save-image', () => ({ saveImageUri: jest.fn() }));
jest.mock('../../permissions/permissions', () => ({ useAndroidPermission: () => ({}) }));

const save = jest.mocked(saveImageUri);

it.each([
  [async () => ({ result: 'saved' as const, message: '图片已保存到相册' }), '图片已保存到相册', ''],
  [async () => ({ result: 'permission-denied' as const, message: '未获得权限' }), '未获得权限', 'a'],
  [async () => Promise.reject(new Error('404')), '图片保存失败，请检查网络后重试', 'a'],
])('saves once, tells how it went, and offers a failed one again (%#)', async (answer, text, target) => {
  jest.useFakeTimers();
  save.mockReset().mockImplementation(answer);
  const { result } = await renderHook(useImageSaving);
  await act(() => result.current.offer('a'));
  await act(async () => void (await Promise.all([result.current.save(), result.current.save()])));
  expect(save).toHaveBeenCalledTimes(1);
  expect(result.current).toMatchObject({ notice: { text }, target, isSaving: false });

  await act(() => jest.advanceTimersByTime(1800));
  expect(result.current.notice).toBeNull();
});
