import {
  getAppUpdateManualCheckSnapshot,
  requestAppUpdateManualCheck,
  subscribeAppUpdateManualCheck,
  subscribeAppUpdateManualCheckRequest,
} from './app-update-manual-check';

it('runs one check for everybody who asks, by the latest handler', async () => {
  await expect(requestAppUpdateManualCheck()).rejects.toThrow('版本检查服务未初始化');

  const seen: boolean[] = [];
  subscribeAppUpdateManualCheck(() => seen.push(getAppUpdateManualCheckSnapshot().isChecking));
  const endOld = subscribeAppUpdateManualCheckRequest(async () => ({ hasUpdate: false }));
  const check = jest.fn(async () => ({ hasUpdate: true }));
  subscribeAppUpdateManualCheckRequest(check);
  endOld();

  const answers = await Promise.all([requestAppUpdateManualCheck(), requestAppUpdateManualCheck()]);
  expect(answers).toEqual([{ hasUpdate: true }, { hasUpdate: true }]);
  expect(check).toHaveBeenCalledTimes(1);

  check.mockRejectedValue(new Error('网络请求失败'));
  await expect(requestAppUpdateManualCheck()).rejects.toThrow('网络请求失败');
  expect(seen).toEqual([true, false, true, false]);
});
