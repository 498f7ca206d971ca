import { type ReactNode, createContext, use, useEffect, useState } from 'react';

import { useStore } from '@/core/store';

import { AppDialog } from '../overlay/dialog';
import { AppWideOverlays } from '../overlay/modal';
import { createPermissionPrompts } from './permission-prompts';

type PermissionPrompts = ReturnType<typeof createPermissionPrompts>;

const PermissionContext = createContext<Pick<PermissionPrompts, 'requestAppPermission'> | null>(null);

export function useAndroidPermission() {
  const permission = use(PermissionContext);
  if (!permission) throw new Error('useAndroidPermission 必须在 AndroidPermissionProvider 内使用');
  return permission;
}

export function AndroidPermissionProvider({ children }: { children: ReactNode }) {
  const [prompts] = useState(createPermissionPrompts);
  useEffect(() => prompts.end, [prompts]);
  return (
    <PermissionContext value={prompts}>
      {children}
      <PermissionDialog prompts={prompts} />
    </PermissionContext>
  );
}

function PermissionDialog({ prompts }: { prompts: PermissionPrompts }) {
  const dialog = useStore(prompts.dialog);
  if (!dialog) return null;
  const { visible, isLoading, mode, sceneConfig } = dialog;
  const isSettings = mode === 'settings';
  return (
    <AppWideOverlays>
      <AppDialog
        visible={visible}
        icon={sceneConfig.icon}
        title={sceneConfig.title}
        message={isSettings ? sceneConfig.settingsMessage : sceneConfig.message}
        actions={[
          { label: '暂不使用', disabled: isLoading, onPress: prompts.decline },
          {
            label: isSettings ? '去设置' : '同意并继续',
            variant: 'primary',
            loading: isLoading,
            onPress: () => void prompts.accept(),
          },
        ]}
        onRequestClose={prompts.decline}
      />
    </AppWideOverlays>
  );
}
