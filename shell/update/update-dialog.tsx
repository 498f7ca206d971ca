import { useEffect } from 'react';

import { useStore } from '@/core/store';
import { AppDialog, type AppDialogAction } from '@/ui/overlay/dialog';
import { AppDialogProgress } from '@/ui/overlay/dialog-progress';

import { warn } from '../warn';
import { subscribeAppUpdateManualCheckRequest } from './app-update-manual-check';
import { appUpdater } from './app-updater';

export function UpdateDialog() {
  const { update, download, progress, error } = useStore(appUpdater);

  useEffect(() => {
    appUpdater.check().catch(warn('应用版本检查失败'));
    const endManualChecks = subscribeAppUpdateManualCheckRequest(appUpdater.check);
    return () => {
      endManualChecks();
      appUpdater.stop().catch(() => {});
    };
  }, []);

  const failed = download === 'error';
  const busy = !failed && download !== 'idle';
  const start: AppDialogAction = {
    label: failed ? '重试' : '立即更新',
    variant: 'primary',
    loading: busy,
    onPress: appUpdater.start,
  };
  const later: AppDialogAction = { label: '稍后更新', disabled: busy, onPress: appUpdater.dismiss };

  return (
    <AppDialog
      visible={update !== null}
      icon="download-circle-outline"
      iconBackgroundColor="#6A7BFF"
      title="发现新版本"
      message={error || update?.description}
      actions={failed || update?.isForced ? [start] : [later, start]}
      onRequestClose={appUpdater.dismiss}
    >
      {progress && <AppDialogProgress progress={progress} />}
    </AppDialog>
  );
}
