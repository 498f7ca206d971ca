import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { requireSessionToken } from '@/core/account/session';
import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { type PickedFile, pickPicture, preloadPicker, releasePicked } from '@/core/platform/pick-picture';
import { getMineEditProfile, updateMineProfile, uploadMineAvatar } from '@/core/profile/mine';
import { useAction } from '@/core/use-action';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

import { pickerErrorText } from '../kit/picker-error';
import { type MineEditForm, readForm, toSaveBody } from './form';

const BLANK = readForm();

const loadForm = async () => readForm(await getMineEditProfile({ token: await requireSessionToken() }));

export function useProfileEditor() {
  const [load, loader] = useLoader<MineEditForm>(accountSessionGuard);
  const [saving, runSave] = useAction();
  const [uploading, runUpload] = useAction();
  const [error, setError] = useState('');
  const [isSaved, setIsSaved] = useState(false);

  // Every load that succeeds replaces the form, edits and all.
  const loaded = load.is === 'ready' ? load.data : BLANK;
  const [source, setSource] = useState(loaded);
  const [form, setForm] = useState(loaded);
  if (source !== loaded) {
    setSource(loaded);
    setForm(loaded);
  }
  const edit = (change: Partial<MineEditForm>) => setForm((held) => ({ ...held, ...change }));

  const report = useCallback((failure: unknown, text: string) => {
    if (isLoginRequiredError(failure)) showGlobalLoginPrompt('/me/edit');
    else setError(text);
  }, []);

  useEffect(
    () =>
      loader.subscribe(() => {
        const failure = lastFailure(loader.get());
        if (failure) report(failure.error, errorText(failure.error, '资料加载失败'));
      }),
    [loader, report],
  );
  const reload = useCallback(() => void loader.load('first', loadForm), [loader]);
  useFocusEffect(reload);
  useEffect(() => preloadPicker(), []);

  const isLoading = runningStep(load) !== undefined;
  // A save sends every field: from a form that was never filled it would wipe the profile.
  const isFilled = load.is === 'ready' && !isLoading;

  async function save() {
    if (!form.nickname.trim()) return setError('请填写昵称');
    if (!isFilled) return;
    await runSave('save', async (isHere) => {
      try {
        await updateMineProfile({ profile: toSaveBody(form), token: await requireSessionToken() });
        setIsSaved(true);
      } catch (failure) {
        if (isHere()) report(failure, errorText(failure, '资料保存失败'));
      }
    });
  }

  const upload = (picked: PickedFile) =>
    runUpload('upload', async (isHere) => {
      if (!isHere()) return;
      edit({ avatar: picked.uri });
      try {
        const address = await uploadMineAvatar({ ...picked, token: await requireSessionToken() });
        edit({ avatar: address, truehead: address });
      } catch (failure) {
        edit({ avatar: form.avatar });
        if (isHere()) report(failure, pickerErrorText(failure, '头像上传失败'));
      }
    });

  async function handlePickAvatar() {
    try {
      const [picked] = await pickPicture({ crop: true, quality: 0.82 });
      if (picked) await upload(picked).finally(() => releasePicked(picked));
    } catch (failure) {
      setError(pickerErrorText(failure, '头像上传失败'));
    }
  }

  return {
    form,
    edit,
    isLoading,
    isFilled,
    reload,
    isSaving: saving !== null,
    isUploading: uploading !== null,
    canSave: isFilled && !uploading && form.nickname.trim() !== '',
    save,
    handlePickAvatar,
    isSaved,
    closeSaved: () => setIsSaved(false),
    error,
    closeError: () => setError(''),
  };
}
