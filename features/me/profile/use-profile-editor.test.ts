import { act, renderHook } from '@testing-library/react-native';

import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { LoginRequired } from '@/core/errors';
import { pickPicture } from '@/core/platform/pick-picture';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';

import { getMineEditProfile, updateMineProfile, uploadMineAvatar } from '../api';
import { useProfileEditor } from './use-profile-editor';

jest.mock('expo-router', () => ({
  useFocusEffect: (effect: () => void) => jest.requireActual('react').useEffect(effect, [effect]),
}));
jest.mock('@/core/platform/pick-picture', () => ({
  ...jest.requireActual('@/core/platform/pick-picture'),
  pickPicture: jest.fn(),
}));
jest.mock('../api');
jest.mock('@/shell/access/login-prompt', () => ({ showGlobalLoginPrompt: jest.fn() }));

async function openEditor() {
  jest.resetAllMocks();
  allowAccountSessionAccess();
  jest.mocked(getMineEditProfile).mockResolvedValue({ nickname: '小满', avatar: 'old' });
  jest.mocked(pickPicture).mockResolvedValue([{ kind: 'image', uri: 'local', name: '', type: '' }]);
  return renderHook(useProfileEditor);
}

test('a failed reload keeps the edits, one that succeeds replaces them', async () => {
  const { result } = await openEditor();
  const focus = () => act(async () => result.current.reload());
  await act(async () => result.current.edit({ nickname: '改过' }));
  jest.mocked(getMineEditProfile).mockRejectedValueOnce(new Error('a slip'));
  await focus();
  expect(result.current).toMatchObject({ form: { nickname: '改过' }, error: '资料加载失败', canSave: true });
  await focus();
  expect(result.current.form.nickname).toBe('小满');
});

test.each([
  ['no session', () => jest.mocked(uploadMineAvatar).mockRejectedValue(new LoginRequired()), ''],
  ['a refusal', () => jest.mocked(uploadMineAvatar).mockRejectedValue(new ApiError('图片太大')), '图片太大'],
  [
    'no picker',
    () => jest.mocked(pickPicture).mockRejectedValue(new Error("Cannot find native module 'x'")),
    '当前安装包暂不支持相册上传，请更新到最新版本后重试',
  ],
])('with %s the old avatar stays', async (_, mishap, error) => {
  const { result } = await openEditor();
  mishap();
  await act(() => result.current.handlePickAvatar());
  expect(result.current).toMatchObject({ form: { avatar: 'old', truehead: 'old' }, error, isUploading: false });
  expect(showGlobalLoginPrompt).toHaveBeenCalledTimes(error ? 0 : 1);
});

test('a save that fails after the page has gone opens no login prompt', async () => {
  const { result, unmount } = await openEditor();
  let refuse!: (error: Error) => void;
  jest.mocked(updateMineProfile).mockReturnValue(new Promise((_, reject) => (refuse = reject)));
  await act(async () => void result.current.save());
  await unmount();
  await act(async () => refuse(new LoginRequired()));
  expect(showGlobalLoginPrompt).not.toHaveBeenCalled();
});
