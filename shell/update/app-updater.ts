import { createStore, updaterOf } from '@/core/store';
import type { DownloadProgress } from '@/ui/overlay/dialog-progress';
import { showAppToast } from '@/ui/overlay/toast';

import { warn } from '../warn';
import { type AppUpdate, checkAppUpdate } from './app-update';

export const APP_UPDATE_DOWNLOAD_STATES = {
  IDLE: 'idle',
  DOWNLOADING: 'downloading',
  DOWNLOADED: 'downloaded',
  INSTALLING: 'installing',
  ERROR: 'error',
} as const;

type DownloadState = (typeof APP_UPDATE_DOWNLOAD_STATES)[keyof typeof APP_UPDATE_DOWNLOAD_STATES];
type DownloadEvent = 'started' | 'completed' | 'install-started' | 'failed' | 'retry';

/** A successful install has no event: it replaces the app. */
const transitions: Record<DownloadState, Partial<Record<DownloadEvent, DownloadState>>> = {
  idle: { started: 'downloading' },
  downloading: { completed: 'downloaded', failed: 'error' },
  downloaded: { 'install-started': 'installing', failed: 'error' },
  installing: { failed: 'error' },
  error: { retry: 'downloading' },
};

export function transitionDownloadState(state: DownloadState, { type }: { type: DownloadEvent }): DownloadState {
  const next = transitions[state][type];
  if (!next) throw new Error(`非法的应用更新下载状态转换：${state} -> ${type}`);
  return next;
}

/** What the installer reports once the package is in place. */
const RESULT_OK = -1;

const FAILED = '应用更新下载或安装失败，请按系统提示允许安装未知应用后重试';

type AppUpdaterState = {
  update: AppUpdate | null;
  download: DownloadState;
  progress: DownloadProgress | null;
  error: string;
};

const AT_REST: AppUpdaterState = { update: null, download: 'idle', progress: null, error: '' };

type PackageCalls = Pick<
  typeof import('./app-update-package'),
  'startAndroidApkDownload' | 'cancelAndroidApkDownload' | 'openAndroidApkInstaller'
>;

/** Leads an update from the offer to the system's installer. */
export function createAppUpdater(findUpdate: () => Promise<AppUpdate | null>, loadCalls: () => Promise<PackageCalls>) {
  const state = createStore(AT_REST);
  let run = 0;

  const change = updaterOf(state);
  const isBusy = () => !['idle', 'error'].includes(state.get().download);

  function go(type: DownloadEvent, part: Partial<AppUpdaterState> = {}) {
    change({ ...part, download: transitionDownloadState(state.get().download, { type }) });
  }

  return {
    get: state.get,
    subscribe: state.subscribe,

    async check(): Promise<{ hasUpdate: boolean }> {
      const update = await findUpdate();
      if (update) change({ update });
      return { hasUpdate: update !== null };
    },

    async start(): Promise<void> {
      const { update, download } = state.get();
      if (!update || isBusy()) return;
      run += 1;
      const own = run;
      go(download === 'error' ? 'retry' : 'started', { progress: null, error: '' });
      try {
        const calls = await loadCalls();
        const file = await calls.startAndroidApkDownload({
          url: update.url,
          onProgress: (progress) => own === run && change({ progress }),
        });
        if (own !== run) return;
        go('completed');
        go('install-started');
        const { resultCode } = await calls.openAndroidApkInstaller(file);
        if (own === run && resultCode !== RESULT_OK) go('failed', { error: '安装未完成，请点击重试' });
      } catch (error) {
        if (own !== run) return;
        warn('应用更新处理失败')(error);
        go('failed', { error: FAILED });
        showAppToast({ message: FAILED, type: 'error' });
      }
    },

    /** "Not now": refused for a forced update, and while one is on its way. */
    dismiss(): void {
      if (!isBusy() && !state.get().update?.isForced) state.set(AT_REST);
    },

    /** Whatever still comes of a running download changes nothing. */
    async stop(): Promise<void> {
      const wasBusy = isBusy();
      run += 1;
      state.set(AT_REST);
      if (wasBusy) await (await loadCalls()).cancelAndroidApkDownload();
    },
  };
}

// A browser never needs the package calls, so they stay out of what it loads first.
export const appUpdater = createAppUpdater(checkAppUpdate, () => import('./app-update-package'));
