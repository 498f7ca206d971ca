import { useFocusEffect } from 'expo-router';
import { useCallback, useState } from 'react';
import { Linking } from 'react-native';

import type { AdministrativeProvince } from '@/core/api/regions';
import { createDeeds } from '@/core/deeds';
import { Refusal, errorText } from '@/core/errors';
import { failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { getNetbarEnrollmentStatus } from '@/features/home-netbar/api';
import { NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS, uploadPublicPicture } from '@/features/home-netbar/public-picture';
import type { NetbarEnrollmentStatus, NetbarOwnerVenue } from '@/features/home-netbar/records';
import { promptingLogin, tellEnd, tellFailure } from '@/shell/access/failures';
import { useUploads } from '@/ui/media/use-uploads';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { showAppToast } from '@/ui/overlay/toast';
import { openRoute } from '@/ui/page/open-route';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';

import { getMyNetbar, getNetbarAuthorizationTemplateUrl, getNetbarRegions, submitNetbarEnrollment } from '../api';
import { readNetbarMaterial, uploadNetbarMaterial } from '../materials';
import { OWNER_HUB } from '../panel';
import type { PublicImageKey } from '../public-images';
import type { NetbarApplicationForm } from '../records';
import { NETBAR_PUBLIC_IMAGES } from '../venue-profile';
import {
  type FieldErrors,
  type Material,
  createNetbarApplicationForm,
  isSentApplication,
  validateNetbarApplication,
} from './rules';

/** Not the me tab: for a guest that would only open the prompt again. */
const LOGIN_RETURN = '/home';

type Reading = {
  status: NetbarEnrollmentStatus;
  /** Of an approved principal. */
  venue: NetbarOwnerVenue | null;
  /** Why only the status tells of that venue. */
  failure?: unknown;
};

async function askStatus(): Promise<Reading> {
  const status = await getNetbarEnrollmentStatus();
  return { status, venue: status.application?.status === 'approved' ? status.owner : null };
}

/** For the sheet, which shows the venue as its owner's own record has it. */
async function askInFull(): Promise<Reading> {
  const reading = await askStatus();
  if (reading.venue?.status !== 'active') return reading;
  return getMyNetbar().then(
    (venue) => ({ ...reading, venue }),
    (failure: unknown) => ({ ...reading, failure }),
  );
}

async function askRegions() {
  const { provinces } = await getNetbarRegions();
  if (provinces.length === 0) throw new Refusal('地区数据不可用，请稍后重试');
  return provinces;
}

async function askPaper(id: number | string): Promise<string> {
  const file = await readNetbarMaterial(id);
  if (file.type.startsWith('application/pdf')) throw new Refusal('该材料为PDF，当前页面仅支持图片预览。');
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(reader.result as string);
    reader.onerror = () => reject(new Refusal('材料预览读取失败'));
    reader.readAsDataURL(file);
  });
}

/** What is typed into the form, and how it is laid out. Every reading of the status begins anew. */
const beginForm = (reading: Reading | null) => ({
  reading,
  form: createNetbarApplicationForm(reading?.status.application ?? null),
  errors: {} as FieldErrors,
  isCorrecting: false,
  isRegionOpen: false,
});

const applications = createDeeds<'submit'>(toastEnd);

export type Enrollment = ReturnType<typeof useEnrollment>;

/** The entry on the me tab and its sheet. Nothing of an application is stored, or held beyond the sheet. */
export function useEnrollment() {
  const [load, loader] = useLoader<Reading | null>();
  const [paperLoad, papers] = useLoader<string | null>();
  const [regionLoad, catalogue] = useLoader<AdministrativeProvince[]>();
  const [isUploading, upload] = useUploads((error, fallback) => tellFailure(error, fallback, LOGIN_RETURN));
  // Nothing is read again into the sheet: that would take what was typed.
  const [submitting, run] = useDeeds(null, applications);

  const [isOpen, setIsOpen] = useState(false);
  /** Of the last application that was read: all that outlives the sheet, for its entry. */
  const [{ standing, hasVenue }, setStanding] = useState<{ standing?: string; hasVenue?: boolean }>({});
  const [draft, setDraft] = useState(() => beginForm(null));
  const change = (next: Partial<typeof draft>) => setDraft((now) => ({ ...now, ...next }));

  const reading = load.is === 'ready' ? load.data : null;
  if (reading !== draft.reading) {
    setDraft(beginForm(reading));
    if (reading) setStanding({ standing: reading.status.application?.status, hasVenue: reading.venue !== null });
  }

  const { status, venue = null, failure } = reading ?? {};
  const { form, isCorrecting } = draft;
  const application = status?.application;
  const isRead = !isOpen || (load.is !== 'loading' && !runningStep(load));
  const isPaperRead = runningStep(paperLoad) !== 'refresh';
  const isBusy = !isRead || !isPaperRead || isUploading || submitting !== null;
  const isRegionLoading = runningStep(regionLoad) === 'refresh';
  const mayApply =
    !!status?.applicant?.verified && (!application || (application.status === 'rejected' && isCorrecting));

  const refresh = () => loader.load('refresh', promptingLogin(askInFull, LOGIN_RETURN), { drop: 'now' });

  const forget = useCallback(() => {
    setIsOpen(false);
    for (const held of [loader, papers]) {
      held.stop();
      held.change(() => null);
    }
    catalogue.stop();
  }, [loader, papers, catalogue]);

  useFocusEffect(
    useCallback(() => {
      void loader.load('first', promptingLogin(askStatus, LOGIN_RETURN), { drop: 'now' });
      return forget;
    }, [loader, forget]),
  );

  function leaveFor(path: typeof OWNER_HUB | '/me/verification') {
    forget();
    openRoute(path);
  }

  const edit = (fields: Partial<NetbarApplicationForm>) =>
    setDraft((now) => ({ ...now, form: { ...now.form, ...fields } }));

  /** Takes the mark off what has been seen to. */
  const mend = (key: keyof FieldErrors, fields: Partial<NetbarApplicationForm>) =>
    setDraft((now) => ({ ...now, form: { ...now.form, ...fields }, errors: { ...now.errors, [key]: undefined } }));

  /** Its failure is a word to whoever fills in the form, also where a login would help. */
  async function loadRegions() {
    if (regionLoad.is !== 'ready') await catalogue.load('refresh', askRegions);
    const failed = lastFailure(catalogue.get());
    if (failed) throw new Refusal(errorText(failed.error, '地区加载失败，请重试'));
  }

  function regionsNow() {
    const now = catalogue.get();
    return now.is === 'ready' ? now.data : [];
  }

  return {
    ...draft,
    isOpen,
    standing,
    status,
    venue,
    isBusy,
    isRegionLoading,
    mayApply,
    error: failure ? errorText(failure, '申请状态读取失败，请重试') : failureText(load, '申请状态读取失败，请重试'),
    preview: paperLoad.is === 'ready' ? paperLoad.data : null,
    regions: regionsNow(),

    edit,
    refresh: () => void refresh(),
    close: () => {
      if (!isBusy) forget();
    },
    changeTags: (tags: string[]) => mend('tags', { tags }),
    correct: () => change({ isCorrecting: true }),
    closePreview: () => papers.change(() => null),
    goOwnerDashboard: () => leaveFor(OWNER_HUB),
    goVerification: () => leaveFor('/me/verification'),

    open: () => {
      // Before the status has come again an owner's row leads where it did the last time.
      if (venue || (!reading && hasVenue)) return openRoute(OWNER_HUB);
      setIsOpen(true);
      void refresh();
    },

    openRegion: async () => {
      if (draft.isRegionOpen) return change({ isRegionOpen: false });
      try {
        await loadRegions();
        change({ isRegionOpen: regionsNow().length > 0 });
      } catch (failure) {
        toastFailure(failure, '');
      }
    },

    chooseMaterial: ({ kind, label, field }: Material) =>
      upload({
        options: { quality: 1 },
        send: (picture) => uploadNetbarMaterial(picture, kind),
        take: ({ id }) => mend(kind, { [field]: id }),
        done: `${label}已上传`,
        failed: '材料上传失败，请重试',
      }),

    choosePublicImage: (key: PublicImageKey) =>
      upload({
        options: NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS,
        send: uploadPublicPicture,
        take: (address) => mend(key, { [key]: address }),
        done: `${NETBAR_PUBLIC_IMAGES.find((slot) => slot.key === key)?.title}已上传`,
        failed: '图片上传失败，请重试',
      }),

    previewMaterial: async (id: number | string) => {
      await papers.load('refresh', () => askPaper(id), { drop: 'now' });
      const failed = lastFailure(papers.get());
      if (failed) tellFailure(failed.error, '材料读取失败，请重试', LOGIN_RETURN);
    },

    openTemplate: () =>
      Linking.openURL(getNetbarAuthorizationTemplateUrl()).catch(() =>
        showAppToast({ type: 'error', message: '无法打开授权书模板，请稍后重试' }),
      ),

    /** Gives what is wrong with the form, if anything is. */
    submit: async (): Promise<FieldErrors> => {
      let errors: FieldErrors = {};
      /** What the service holds after a refusal or a lost answer. */
      let held = application;
      const end = await run('submit', {
        prepare: async () => {
          // A correction brings its region along, and nobody has opened the list.
          if (form.province_code && form.city_code) await loadRegions();
          errors = validateNetbarApplication(form, regionsNow());
          change({ errors });
          if (Object.keys(errors).length > 0) throw new Refusal('请检查并补全申请资料');
        },
        send: () => submitNetbarEnrollment(form),
        isDone: async () => {
          held = (await getNetbarEnrollmentStatus()).application;
          return isSentApplication(held, form);
        },
        done: () => (held?.status === 'approved' ? '' : '申请已提交，请等待平台审核。'),
        failed: '提交失败，请刷新申请状态后重试',
      });
      tellEnd(end, LOGIN_RETURN);
      // Another device may have sent one in, and then this form leads nowhere.
      if (end?.isSeen && (end.is === 'done' || held?.status !== application?.status)) void refresh();
      return errors;
    },
  };
}
