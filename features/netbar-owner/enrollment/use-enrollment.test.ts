import { act, renderHook } from '@testing-library/react-native';

import { allowAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { LoginRequired } from '@/core/errors';
import { getNetbarEnrollmentStatus } from '@/features/home-netbar/api';
import { readNetbarEnrollmentStatus } from '@/features/home-netbar/records';
import { loginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';

import { getMyNetbar, getNetbarRegions, submitNetbarEnrollment } from '../api';
import { readNetbarMaterial, uploadNetbarMaterial } from '../materials';
import { NETBAR_MATERIALS } from './rules';
import { useEnrollment } from './use-enrollment';

let mockFocus: { come: () => () => void; leave?: () => void }[] = [];
jest.mock('expo-router', () => {
  const { useEffect } = jest.requireActual('react');
  return {
    useFocusEffect: (come: () => () => void) =>
      useEffect(() => {
        const focus = { come, leave: come() };
        mockFocus.push(focus);
        return () => focus.leave?.();
      }, [come]),
  };
});
jest.mock('@/core/platform/pick-picture', () => ({ releasePicked() {}, pickPicture: async () => [{ uri: 'a.png' }] }));
jest.mock('@/features/home-netbar/api');
jest.mock('../api');
jest.mock('../materials');
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));
jest.mock('@/ui/page/open-route', () => ({ openRoute: jest.fn() }));

const toasts = () => jest.mocked(showAppToast).mock.calls.map(([toast]) => toast?.message);

/** The call's next answer waits for the test. */
function hold(call: (...args: never[]) => Promise<unknown>) {
  const answer = Promise.withResolvers<unknown>();
  jest.mocked(call).mockReturnValueOnce(answer.promise);
  return answer;
}

async function openTab(status: object = {}) {
  const applicant = { talvo_id: '880021', verified: true };
  jest.mocked(getNetbarEnrollmentStatus).mockResolvedValue(readNetbarEnrollmentStatus({ applicant, ...status }));
  const { result } = await renderHook(useEnrollment, {});
  const now = () => result.current;
  const leaveTab = () => act(async () => mockFocus.forEach((focus) => focus.leave?.()));
  const comeBack = () => act(async () => mockFocus.forEach((focus) => (focus.leave = focus.come())));
  return { now, leaveTab, comeBack };
}

async function openSheet(status?: object) {
  const tab = await openTab(status);
  await act(async () => tab.now().open());
  return tab;
}

beforeEach(() => {
  jest.resetAllMocks();
  mockFocus = [];
  loginPrompt.set(null);
  allowAccountSessionAccess();
});

it('says that a PDF is not shown', async () => {
  const { now } = await openSheet();
  jest.mocked(readNetbarMaterial).mockResolvedValue({ type: 'application/pdf' } as Blob);
  await act(() => now().previewMaterial(1));
  expect(toasts()).toEqual(['该材料为PDF，当前页面仅支持图片预览。']);
});

it.each(['resolve', 'reject'] as const)(
  'an upload from before the tab was left may %s without any effect',
  async (end) => {
    const { now, leaveTab, comeBack } = await openSheet();
    const upload = hold(uploadNetbarMaterial);
    await act(async () => void now().chooseMaterial(NETBAR_MATERIALS[0]));
    now().close();
    expect(now()).toMatchObject({ isOpen: true, isBusy: true });
    await leaveTab();
    await act(async () => upload[end](end === 'resolve' ? { id: 5 } : new LoginRequired()));
    await comeBack();
    expect(now()).toMatchObject({ isOpen: false, form: { licenseAssetId: null } });
    expect([toasts(), loginPrompt.get()]).toEqual([[], null]);
  },
);

it('asks a guest to sign in, and leaves the sheet free to close', async () => {
  jest.mocked(getNetbarEnrollmentStatus).mockRejectedValue(new LoginRequired());
  const { result } = await renderHook(useEnrollment, {});
  expect(loginPrompt.get()).toEqual({ returnUrl: '/home' });
  await act(async () => result.current.open());
  expect(result.current).toMatchObject({ isBusy: false, error: '请先登录' });
});

it('tells of any failed region load in a toast, and drops one that outlives the sheet', async () => {
  const { now } = await openSheet();
  jest.mocked(getNetbarRegions).mockRejectedValueOnce(new LoginRequired());
  await act(() => now().openRegion());
  expect([toasts(), loginPrompt.get()]).toEqual([['请先登录'], null]);

  const regions = hold(getNetbarRegions);
  await act(async () => void now().openRegion());
  await act(async () => now().close());
  await act(async () => regions.resolve({ provinces: [{ code: '440000' }] }));
  expect(now()).toMatchObject({ regions: [], isRegionOpen: false, isRegionLoading: false });
});

it('keeps the label at every look at the tab, and leads an owner to the hub before the status has come again', async () => {
  const { now, leaveTab, comeBack } = await openSheet({
    application: { status: 'approved' },
    owner: { id: 7, status: 'disabled' },
  });
  expect(openRoute).toHaveBeenCalledWith('/me/netbar');
  expect(getMyNetbar).not.toHaveBeenCalled();

  await leaveTab();
  const status = hold(getNetbarEnrollmentStatus);
  await comeBack();
  expect(now()).toMatchObject({ venue: null, standing: 'approved' });
  await act(async () => now().open());
  expect(openRoute).toHaveBeenCalledTimes(2);
  await act(async () => status.reject(new ApiError('网络请求失败')));
  expect(now()).toMatchObject({ standing: 'approved', isOpen: false });
});

it('opens the sheet again where an approved application has no venue yet', async () => {
  const { now } = await openSheet({ application: { status: 'approved' } });
  await act(async () => now().close());
  await act(async () => now().open());
  expect([now().isOpen, jest.mocked(openRoute).mock.calls]).toEqual([true, []]);
});

it('sends nothing of a corrected form that lacks something, and says what', async () => {
  const region = { province_code: '440000', city_code: '441900' };
  const { now } = await openSheet({ application: { status: 'rejected', ...region, license_asset_id: 1 } });
  await act(async () => now().correct());
  jest.mocked(getNetbarRegions).mockResolvedValue({ provinces: [{ code: '440000', cities: [] }] } as never);
  let wrong: object = {};
  await act(async () => (wrong = await now().submit()));
  expect(Object.keys(wrong)).toContain('subjectName');
  expect([toasts(), jest.mocked(submitNetbarEnrollment).mock.calls]).toEqual([['请检查并补全申请资料'], []]);
});

it.each([
  ['is found again under review', { status: 'pending' }, '申请已提交，请等待平台审核。'],
  ['is found again when it was approved', { status: 'approved' }, undefined],
  ['gives way to what another device has sent', { status: 'pending', intro: '另一台写的' }, '网络请求失败'],
])('an application whose answer was lost %s', async (_, found, told) => {
  const region = Object.fromEntries(['province', 'city', 'district'].map((level) => [`${level}_code`, level]));
  const filled = { entity_name: '主体', credit_code: '91441900MA4K10008X', venue_name: '小馆', address_detail: '8号' };
  const images = { cover_image: 'https://a.test/a.png', avatar: 'https://a.test/a.png' };
  const papers = { license_asset_id: 1, authorization_asset_id: 2 };
  const application = { intro: '小店', contact_phone: '1', ...filled, ...region, ...images, ...papers };
  const { now } = await openSheet({ application: { status: 'rejected', ...application } });
  const districts = [{ code: 'district' }];
  const provinces = [{ code: 'province', cities: [{ code: 'city', districts }] }];
  jest.mocked(getNetbarRegions).mockResolvedValue({ provinces } as never);
  jest.mocked(submitNetbarEnrollment).mockRejectedValue(new ApiError('网络请求失败'));
  const status = readNetbarEnrollmentStatus({ application: { ...application, ...found } });
  jest.mocked(getNetbarEnrollmentStatus).mockResolvedValue(status);
  await act(() => now().submit());
  expect(toasts().find(Boolean)).toBe(told);
  expect(now().status?.application?.status).toBe(found.status);
});
