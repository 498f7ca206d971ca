/*
 * Drives the enrollment store without any view, with requests, picker, toasts and routes mocked,
 * while the store and its rules stay real. openSheet brings a store to an opened sheet; hold keeps
 * an answer back, so that a test can blur, close or let time pass before it arrives. The checks
 * read get(), and the calls of the mocks for toasts, prompts and routes.
 */
import { allowAccountSessionAccess, blockAccountSessionAccess } from '@/core/account/guard';
import { ApiError } from '@/core/api/api-error';
import { uploadUserImage } from '@/core/api/upload';
import { getMyNetbar, getNetbarEnrollmentStatus, getNetbarRegions } from '@/features/home-netbar/api';
import { readNetbarMaterial, uploadNetbarMaterial } from '@/features/home-netbar/materials';
import { readNetbarEnrollmentStatus } from '@/features/home-netbar/records';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';

import { createEnrollment } from './enrollment';
import { NETBAR_MATERIALS } from './rules';

// A plain function, not a jest.fn: resetAllMocks in beforeEach would strip a mock of its answer.
// The same goes for the picker below.
jest.mock('@/core/account/session', () => ({ getSessionToken: async () => 'token' }));
jest.mock('@/core/api/upload');
jest.mock('@/core/platform/pick-picture', () => ({ releasePicked() {}, pickPicture: async () => [{ uri: 'a.png' }] }));
jest.mock('@/features/home-netbar/api');
jest.mock('@/features/home-netbar/materials');
jest.mock('@/shell/access/login-prompt', () => ({ showGlobalLoginPrompt: jest.fn() }));
jest.mock('@/ui/overlay/toast', () => ({ showAppToast: jest.fn() }));
jest.mock('@/ui/page/open-route', () => ({ openRoute: jest.fn() }));

const toasts = () => jest.mocked(showAppToast).mock.calls.map(([toast]) => toast?.message);
/**
 * Even pass(0) lets waiting promises go on, since the async timer call yields to them.
 */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

/** The call's next answer waits for the test. */
function hold(call: (...args: never[]) => Promise<unknown>) {
  const answer = Promise.withResolvers<unknown>();
  jest.mocked(call).mockReturnValueOnce(answer.promise);
  return answer;
}

/**
 * By default the applicant is verified and has no application, so mayApply holds and pictures can
 * be chosen. The status goes through the real reader, so a test names just the parts it cares
 * about.
 */
async function openSheet(status: object = {}) {
  const applicant = { talvo_id: '880021', verified: true };
  jest.mocked(getNetbarEnrollmentStatus).mockResolvedValue(readNetbarEnrollmentStatus({ applicant, ...status }));
  const enrollment = createEnrollment();
  await enrollment.open();
  return enrollment;
}

// Access is allowed anew before each test, since one of them blocks it.
beforeEach(() => {
  jest.resetAllMocks();
  jest.useFakeTimers();
  allowAccountSessionAccess();
});

it('gives a silent picture upload up, and drops the address that comes later', async () => {
  const enrollment = await openSheet();
  const upload = hold(uploadUserImage);
  void enrollment.choosePublicImage('avatar');
  // At 44 999 ms the upload still runs, so close is ignored; one more makes 45 000 and brings the
  // timeout.
  await pass(44_999);
  enrollment.close();
  expect(enrollment.get()).toMatchObject({ isOpen: true, isBusy: true });
  await pass(1);
  upload.resolve('https://files.example/late.png');
  await pass();
  expect(toasts()).toEqual(['请求超时']);
  expect(enrollment.get()).toMatchObject({ isBusy: false, form: { avatar: '' } });
});

it('says in plain words that a picture is of the wrong kind, and that a PDF is not shown', async () => {
  const enrollment = await openSheet();
  jest.mocked(uploadUserImage).mockRejectedValue(new ApiError('文件后缀非法上传'));
  jest.mocked(readNetbarMaterial).mockResolvedValue({ type: 'application/pdf' } as Blob);
  await enrollment.choosePublicImage('avatar');
  await enrollment.previewMaterial(1);
  expect(toasts()).toEqual(['图片格式不支持，请选择 JPG 或 PNG 图片重新上传', '该材料为PDF，当前页面仅支持图片预览。']);
});

it.each(['resolve', 'reject'] as const)('an upload from before a blur may %s without any effect', async (end) => {
  const enrollment = await openSheet();
  const upload = hold(uploadNetbarMaterial);
  void enrollment.chooseMaterial(NETBAR_MATERIALS[0]);
  await pass();
  enrollment.blur();
  // The second open now waits for its status and owns the busy flag, which the end of the old
  // upload must not clear.
  hold(getNetbarEnrollmentStatus);
  void enrollment.open();
  // One object serves both ends: its id must not reach the form when it resolves, nor its message
  // raise the login prompt when it rejects.
  upload[end]({ id: 5, message: '请先登录' });
  await pass();
  expect(enrollment.get()).toMatchObject({ isBusy: true, form: { licenseAssetId: null } });
  expect(toasts()).toEqual([]);
  expect(showGlobalLoginPrompt).not.toHaveBeenCalled();
});

it('asks a guest to sign in, and leaves the sheet free to close', async () => {
  blockAccountSessionAccess();
  jest.mocked(getNetbarEnrollmentStatus).mockRejectedValue(new ApiError('请先登录 Talvo 电竞'));
  const enrollment = createEnrollment();
  await enrollment.focus();
  await enrollment.open();
  // One prompt comes from focus and one from open; neither leaves an error text, as a login
  // failure goes to the prompt instead.
  expect(jest.mocked(showGlobalLoginPrompt).mock.calls).toEqual([['/home'], ['/home']]);
  expect(enrollment.get()).toMatchObject({ isBusy: false, error: '' });
});

it('tells of any failed region load in a toast, and drops one that outlives the sheet', async () => {
  const enrollment = await openSheet();
  jest.mocked(getNetbarRegions).mockRejectedValueOnce(new ApiError('请先登录'));
  await enrollment.openRegion();
  expect(toasts()).toEqual(['请先登录']);

  const regions = hold(getNetbarRegions);
  void enrollment.openRegion();
  // A region load doesn't set isBusy, so this close goes through and makes the load stale.
  enrollment.close();
  regions.resolve({ provinces: [{ code: '440000' }] });
  await pass();
  expect(enrollment.get()).toMatchObject({ regions: [], isRegionOpen: false, isRegionLoading: false });
});

it('keeps only the label of a closed sheet, and leads to the hub after the next focus', async () => {
  // An approved venue that isn't active: the owner record in the status is used, and getMyNetbar
  // isn't asked.
  const enrollment = await openSheet({ application: { status: 'approved' }, owner: { id: 7, status: 'disabled' } });
  expect(enrollment.get().venue?.id).toBe(7);
  expect(getMyNetbar).not.toHaveBeenCalled();
  enrollment.close();
  expect(enrollment.get()).toMatchObject({ status: null, venue: null, standing: 'approved' });

  await enrollment.focus();
  // focus has read the status again, so open finds an owner and goes to the hub without opening
  // the sheet.
  await enrollment.open();
  expect(openRoute).toHaveBeenCalledWith('/me/netbar');
  expect(enrollment.get().isOpen).toBe(false);
});
