import { useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useState } from 'react';

import { accountSessionGuard } from '@/core/account/guard';
import { readSession, saveSession } from '@/core/account/session';
import { runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import {
  type PickedFile,
  pickFailureText,
  pickPicture,
  preloadPicker,
  releasePicked,
} from '@/core/platform/pick-picture';
import { failureBesidePrompt, promptLoginFor, promptingLogin } from '@/shell/access/failures';
import { useDeeds } from '@/ui/page/use-deeds';

import { getMineEditProfile, updateMineProfile, uploadMineAvatar } from '../api';
import { NO_PICKER } from '../kit/no-picker';
import { type MineEditForm, readForm, toSaveBody } from './form';

const HERE = '/me/edit';

const BLANK = readForm();

const loadForm = promptingLogin(async () => readForm(await getMineEditProfile()), HERE);

const isSame = (one: object, other: object) => JSON.stringify(one) === JSON.stringify(other);

/** Group chats and likes show their author as the session knows them. */
async function renewSession({ nickname, avatar }: { nickname: string; avatar: string }) {
  const session = await readSession();
  if (session) await saveSession({ ...session, nickname, avatar });
}

export function useProfileEditor() {
  const [load, loader] = useLoader<MineEditForm>(accountSessionGuard);
  // The form is not read again: that would take what was typed.
  const [running, run] = useDeeds<'save' | 'upload'>(null);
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

  const reload = useCallback(async () => {
    await loader.load('first', loadForm);
    setError(failureBesidePrompt(loader.get(), '资料加载失败'));
  }, [loader]);
  useFocusEffect(useCallback(() => void reload(), [reload]));
  useEffect(() => preloadPicker(), []);

  const isLoading = runningStep(load) !== undefined;
  // A save sends every field: from a form that was never filled it would wipe the profile.
  const isFilled = load.is === 'ready' && !isLoading;

  async function save() {
    if (!form.nickname.trim()) return setError('请填写昵称');
    if (!isFilled) return;
    const profile = toSaveBody(form);
    const end = await run('save', {
      send: () => updateMineProfile({ profile }),
      isDone: async () => isSame(toSaveBody(readForm(await getMineEditProfile())), profile),
      failed: '资料保存失败',
      isHarmless: true,
    });
    if (end?.is === 'done') {
      await renewSession(profile).catch(() => {});
      setIsSaved(true);
    } else if (end?.isSeen && !promptLoginFor(end.error, HERE)) setError(end.text);
  }

  async function upload(picked: PickedFile) {
    edit({ avatar: picked.uri });
    const end = await run('upload', {
      prepare: () => uploadMineAvatar(picked),
      send: async (address) => address,
      take: (address) => edit({ avatar: address, truehead: address }),
      failed: '头像上传失败',
    });
    releasePicked(picked);
    if (end?.is === 'done') return;
    edit({ avatar: form.avatar });
    if (end?.isSeen && !promptLoginFor(end.error, HERE)) setError(end.text);
  }

  async function handlePickAvatar() {
    try {
      const [picked] = await pickPicture({ crop: true, quality: 0.82 });
      if (picked) await upload(picked);
    } catch (failure) {
      setError(pickFailureText(failure, '头像上传失败', NO_PICKER));
    }
  }

  return {
    form,
    edit,
    isLoading,
    isFilled,
    reload: () => void reload(),
    isSaving: running === 'save',
    isUploading: running === 'upload',
    canSave: isFilled && running !== 'upload' && form.nickname.trim() !== '',
    save,
    handlePickAvatar,
    isSaved,
    closeSaved: () => setIsSaved(false),
    error,
    closeError: () => setError(''),
  };
}
