/*
 * Holds the state of the enrollment entry and its sheet, and the operations on it. Opening reads
 * the status, from which form and venue are filled; uploads and edits then change the form, and
 * submit validates it, sends it and reads the status again. The sheet's status reads, uploads,
 * previews and sends go through run, which lets one work at a time and sorts its failures. A
 * counter and a session ticket mark work as stale once the sheet is closed, the tab is left or the
 * account changes, and stale results are dropped.
 */
import { Linking } from 'react-native';

import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import type { AdministrativeProvince } from '@/core/api/regions';
import { Refusal, errorText } from '@/core/errors';
import { pickPicture, releasePicked } from '@/core/platform/pick-picture';
import { createStore, updaterOf } from '@/core/store';
import {
  getMyNetbar,
  getNetbarAuthorizationTemplateUrl,
  getNetbarEnrollmentStatus,
  getNetbarRegions,
  submitNetbarEnrollment,
} from '@/features/home-netbar/api';
import { readNetbarMaterial, uploadNetbarMaterial } from '@/features/home-netbar/materials';
import type { NetbarApplicationForm, NetbarEnrollmentStatus, NetbarOwnerVenue } from '@/features/home-netbar/records';
import { NETBAR_PUBLIC_IMAGES } from '@/features/home-netbar/venue-profile';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';

import { OWNER_HUB } from '../panel';
import type { PublicImageKey } from '../public-images';
import { choosePublicPicture } from '../public-picture';
import { type FieldErrors, type Material, createNetbarApplicationForm, validateNetbarApplication } from './rules';

export type EnrollmentState = {
  isOpen: boolean;
  status: NetbarEnrollmentStatus | null;
  /** Of the application: all that outlives the sheet, for the label of its entry. */
  standing?: string;
  form: NetbarApplicationForm;
  errors: FieldErrors;
  /** Why the status could not be read. */
  error: string;
  isBusy: boolean;
  isCorrecting: boolean;
  venue: NetbarOwnerVenue | null;
  /** A private paper as a data address. */
  preview: string | null;
  regions: AdministrativeProvince[];
  isRegionOpen: boolean;
  isRegionLoading: boolean;
};

/**
 * Leaves out regions and standing, so that set(CLOSED) keeps the loaded catalogue and the label of
 * the entry.
 */
const CLOSED: Omit<EnrollmentState, 'regions' | 'standing'> = {
  isOpen: false,
  status: null,
  form: createNetbarApplicationForm(null),
  errors: {},
  error: '',
  isBusy: false,
  isCorrecting: false,
  venue: null,
  preview: null,
  isRegionOpen: false,
  isRegionLoading: false,
};

/** Not the me tab: for a guest that would only open the prompt again. */
const LOGIN_RETURN = '/home';

const UNREAD = { status: null, standing: undefined };

const venueOf = (status: NetbarEnrollmentStatus | null) =>
  status?.application?.status === 'approved' ? status.owner : null;

/**
 * True for a verified applicant with no application, or with a rejected one under correction. A
 * pending or approved application gives false, even with isCorrecting set.
 */
export function mayApply({ status, isCorrecting }: EnrollmentState): boolean {
  if (!status?.applicant?.verified) return false;
  return !status.application || (status.application.status === 'rejected' && isCorrecting);
}

function readPrivateImage(file: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(new Refusal('材料预览读取失败'));
    reader.readAsDataURL(file);
  });
}

const toastError = (message: string) => showAppToast({ type: 'error', message });

type IsCurrent = () => boolean;

export type Enrollment = ReturnType<typeof createEnrollment>;

/** The entry on the me tab and its sheet. Nothing of an application is stored, or held beyond the sheet. */
export function createEnrollment() {
  const store = createStore<EnrollmentState>({ ...CLOSED, regions: [] });
  const { get } = store;
  const set = updaterOf(store);
  const hold = (status: NetbarEnrollmentStatus) => set({ status, standing: status.application?.status });
  /** Raised at every focus, blur and closing: what began before no longer counts. */
  let counter = 0;

  /** Work that a guest began counts for as long as nobody has signed in. */
  function operationGuard(): IsCurrent {
    const began = counter;
    const ticket = beginAccountSessionRead();
    // Both parts are needed: the counter catches a focus, blur or closing in between, the ticket a
    // change of account. The old ticket is compared with one drawn at the moment of asking.
    return () => began === counter && ticket === beginAccountSessionRead();
  }

  /** Stale work leaves the busy flag alone: it may be another operation's by now. */
  async function run(work: (isCurrent: IsCurrent) => Promise<void>, tell: (error: unknown) => void) {
    // A second operation is dropped, not queued.
    if (get().isBusy) return;
    const isCurrent = operationGuard();
    set({ isBusy: true, error: '' });
    try {
      await work(isCurrent);
    } catch (error) {
      // A stale failure is silent: neither a toast nor the login prompt appears over whatever the
      // user went on to.
      if (!isCurrent()) return;
      if (isLoginRequiredError(error)) showGlobalLoginPrompt(LOGIN_RETURN);
      else tell(error);
    }
    if (isCurrent()) set({ isBusy: false });
  }

  const toastOr = (fallback: string) => (error: unknown) => toastFailure(error, fallback);

  const edit = (change: Partial<NetbarApplicationForm>) => set({ form: { ...get().form, ...change } });

  // Clears the error together with the value that caused it; edit alone leaves errors standing
  // until the next validation. The key stays with undefined, so these errors must be tested by
  // value, not by the presence of a key.
  function mend(key: keyof FieldErrors, change: Partial<NetbarApplicationForm>) {
    edit(change);
    set({ errors: { ...get().errors, [key]: undefined } });
  }

  async function readStatus(isCurrent: IsCurrent) {
    // Emptied before the request, so a failed read leaves no old status or paper in sight.
    set({ ...UNREAD, venue: null, preview: null });
    const status = await getNetbarEnrollmentStatus();
    if (!isCurrent()) return;
    hold(status);
    const form = createNetbarApplicationForm(status.application);
    const venue = venueOf(status);
    set({ form, venue, errors: {}, isCorrecting: false, isRegionOpen: false, isRegionLoading: false });
    // Only an active venue is asked for again; another keeps the owner record of the status. If
    // this second read fails, status and form stay and error is set.
    if (venue?.status !== 'active') return;
    const own = await getMyNetbar();
    if (isCurrent()) set({ venue: own });
  }

  const refresh = () => run(readStatus, (error) => set({ error: errorText(error, '申请状态读取失败，请重试') }));

  /** Tells whether the catalogue is held now. */
  async function loadRegions(): Promise<boolean> {
    // Has its own flag and leaves isBusy alone, so the sheet can be closed during the load; the
    // guard then drops the result.
    const isCurrent = operationGuard();
    set({ isRegionLoading: true });
    try {
      const { provinces } = await getNetbarRegions();
      if (provinces.length === 0) throw new Refusal('地区数据不可用，请稍后重试');
      if (isCurrent()) set({ regions: provinces });
      return isCurrent();
    } catch (error) {
      if (isCurrent()) toastFailure(error, '地区加载失败，请重试');
      return false;
    } finally {
      if (isCurrent()) set({ isRegionLoading: false });
    }
  }

  function close() {
    if (get().isBusy) return;
    // Makes a running region load stale; otherwise it could open the region list in the state of a
    // closed sheet.
    counter += 1;
    set(CLOSED);
  }

  function leaveFor(path: typeof OWNER_HUB | '/me/verification') {
    // Checked here too, since close would silently do nothing while busy and the route would still
    // open.
    if (get().isBusy) return;
    close();
    openRoute(path);
  }

  const isIdle = () => !get().isBusy && !get().isRegionLoading;

  return {
    get,
    subscribe: store.subscribe,
    refresh,
    close,
    edit,
    changeTags: (tags: string[]) => mend('tags', { tags }),
    correct: () => set({ isCorrecting: true }),
    closePreview: () => set({ preview: null }),
    goOwnerDashboard: () => leaveFor(OWNER_HUB),
    goVerification: () => leaveFor('/me/verification'),

    focus: async () => {
      // A read without run: it doesn't take the busy flag, and a failure other than a missing
      // login is silent. Raising the counter makes the read of a former focus stale.
      const began = ++counter;
      const ticket = beginAccountSessionRead();
      set(UNREAD);
      try {
        const status = await getNetbarEnrollmentStatus();
        if (began === counter && isAccountSessionReadCurrent(ticket)) hold(status);
      } catch (error) {
        if (began === counter && isLoginRequiredError(error)) showGlobalLoginPrompt(LOGIN_RETURN);
      }
    },

    // Unlike close, this works while busy too and drops the standing as well; the operation still
    // running becomes stale.
    blur: () => {
      counter += 1;
      set({ ...CLOSED, ...UNREAD });
    },

    open: async () => {
      // As long as no status is held, venueOf gives null, so the sheet opens and reads it itself.
      if (venueOf(get().status)) return openRoute(OWNER_HUB);
      set({ isOpen: true });
      await refresh();
    },

    // Toggles the list. The catalogue is loaded when none is held and then kept; the list opens
    // only if that load gave regions and is still current.
    openRegion: async () => {
      if (!isIdle()) return;
      if (get().isRegionOpen) set({ isRegionOpen: false });
      else if (get().regions.length > 0 || (await loadRegions())) set({ isRegionOpen: true });
    },

    chooseMaterial: ({ kind, label, field }: Material) =>
      run(async (isCurrent) => {
        // Picking counts as part of the operation, so the sheet stays busy while the picker is
        // open. The finally below releases the picture on success, failure and staleness alike.
        const [picture] = await pickPicture({ quality: 1 });
        if (!picture) return;
        try {
          // Nothing is sent if the sheet was left while picking.
          if (!isCurrent()) return;
          const { id } = await uploadNetbarMaterial(picture, kind);
          if (!isCurrent()) return;
          mend(kind, { [field]: id });
          showAppToast({ message: `${label}已上传` });
        } finally {
          releasePicked(picture);
        }
      }, toastOr('材料上传失败，请重试')),

    previewMaterial: (id: number | string) =>
      run(async (isCurrent) => {
        // The old paper goes first, so that a failed read or a PDF doesn't leave it standing as
        // the answer.
        set({ preview: null });
        const file = await readNetbarMaterial(id);
        if (!isCurrent()) return;
        if (file.type.startsWith('application/pdf')) return toastError('该材料为PDF，当前页面仅支持图片预览。');
        const preview = await readPrivateImage(file);
        if (isCurrent()) set({ preview });
      }, toastOr('材料读取失败，请重试')),

    choosePublicImage: async (key: PublicImageKey) => {
      const slot = NETBAR_PUBLIC_IMAGES.find((known) => known.key === key);
      // An unknown key, or a state in which no application may be sent, ends here before run sets
      // the busy flag.
      if (!slot || !mayApply(get())) return;
      await run(async (isCurrent) => {
        const address = await choosePublicPicture(isCurrent);
        if (!address) return;
        mend(key, { [key]: address });
        showAppToast({ message: `${slot.title}已上传` });
      }, toastOr('图片上传失败，请重试'));
    },

    openTemplate: async () => {
      // Outside run, so the template opens even during an upload; the guard just decides whether a
      // failure is still told.
      const isCurrent = operationGuard();
      try {
        await Linking.openURL(getNetbarAuthorizationTemplateUrl());
      } catch {
        if (isCurrent()) toastError('无法打开授权书模板，请稍后重试');
      }
    },

    submit: async () => {
      // Asked twice: loading the regions takes time, in which the sheet may have been closed or
      // another operation begun.
      const maySend = () => isIdle() && mayApply(get());
      if (!maySend()) return;
      // A correction brings its region along, and nobody has opened the list.
      const needsRegions = get().regions.length === 0 && get().form.province_code && get().form.city_code;
      if (needsRegions && !((await loadRegions()) && maySend())) return;

      // Taken after the load, so validation sees the new regions. edit makes a new form object, so
      // the one validated here is also the one sent.
      const { form, regions } = get();
      const errors = validateNetbarApplication(form, regions);
      set({ errors });
      if (Object.keys(errors).length > 0) return toastError('请检查并补全申请资料');

      await run(async (isCurrent) => {
        await submitNetbarEnrollment(form);
        if (!isCurrent()) return;
        showAppToast({ message: '申请已提交，请等待平台审核。' });
        // The read takes the flag over, so that its failure is not told as that of the send.
        set({ isBusy: false });
        // With the flag still up, run would return at once and this refresh would read nothing.
        await refresh();
      }, toastOr('提交失败，请刷新申请状态后重试'));
    },
  };
}

/** For the parts of the sheet. They don't subscribe themselves: a sheet that slides out keeps its last picture. */
export type SheetProps = { state: EnrollmentState; enrollment: Enrollment };
