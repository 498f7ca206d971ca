import type { End } from '@/core/deeds';
import { errorText } from '@/core/errors';
import { type PickedFile, isPickerMissing } from '@/core/platform/pick-picture';
import { createStore, updaterOf } from '@/core/store';
import type { TournamentGameRecord } from '@/features/tournaments/records';

export const LONGEST_TEXT = 1000;
const MOST_PICTURES = 9;

/** `uri` is what shows; `uploadedUrl` is where the service keeps it, and null while it uploads. */
export type GameRecordUpload = { tempId: number; uri: string; uploadedUrl: string | null };

const KINDS = { done: 'saved', refused: 'saveFailed', unknown: 'saveOpen' } as const;

export type Notice = {
  kind: 'noPicker' | 'pickFailed' | 'uploadFailed' | 'saveFailed' | 'saveOpen' | 'saved';
  message: string;
};

export type Draft = { pictures: GameRecordUpload[]; text: string; isSaving: boolean; notice: Notice | null };

export const mayAdd = ({ pictures }: Draft) => pictures.length < MOST_PICTURES;

export const maySave = ({ pictures, text, isSaving }: Draft) =>
  !isSaving && text.length <= LONGEST_TEXT && pictures.every(({ uploadedUrl }) => uploadedUrl !== null);

/** The limit counts UTF-16 units; an emoji that it would halve goes whole. */
const cut = (text: string) =>
  text.length > LONGEST_TEXT ? text.slice(0, LONGEST_TEXT).replace(/[\uD800-\uDBFF]$/, '') : text;

type Means = {
  pick: () => Promise<PickedFile[]>;
  upload: (picture: PickedFile) => Promise<string>;
  /** Null where there is nothing to tell. */
  save: (record: { record_images: string; record_text: string }) => Promise<Pick<End, 'is' | 'text'> | null>;
  leave: () => void;
};

export type RecordEditor = ReturnType<typeof createRecordEditor>;

/** Pictures upload side by side as they are picked; the record itself changes only when it is saved. */
export function createRecordEditor(record: TournamentGameRecord, means: Means) {
  let lastId = 0;
  const draft = createStore<Draft>({
    pictures: record.record_images.map((url) => ({ tempId: ++lastId, uri: url, uploadedUrl: url })),
    text: record.record_text.trim(),
    isSaving: false,
    notice: null,
  });

  const patch = updaterOf(draft);
  const tell = (kind: Notice['kind'], message: string) => patch({ notice: { kind, message } });
  const drop = (tempId: number) => patch({ pictures: draft.get().pictures.filter((one) => one.tempId !== tempId) });

  // A save ends by leaving the page, so whatever changed meanwhile would be lost.
  const isLocked = () => draft.get().isSaving || draft.get().notice?.kind === 'saved';
  const hasRoom = () => !isLocked() && mayAdd(draft.get());

  async function upload(picture: PickedFile) {
    const tempId = ++lastId;
    patch({ pictures: [...draft.get().pictures, { tempId, uri: picture.uri, uploadedUrl: null }] });
    try {
      const uploadedUrl = await means.upload(picture);
      patch({ pictures: draft.get().pictures.map((one) => (one.tempId === tempId ? { ...one, uploadedUrl } : one)) });
    } catch (error) {
      drop(tempId);
      tell('uploadFailed', errorText(error, '图片上传失败，请重试'));
    }
  }

  return {
    get: draft.get,
    subscribe: draft.subscribe,

    add: async () => {
      if (!hasRoom()) return;
      try {
        const [picture] = await means.pick();
        if (picture && hasRoom()) await upload(picture);
      } catch (error) {
        if (isPickerMissing(error)) tell('noPicker', '当前环境不支持图片选择');
        else tell('pickFailed', (error instanceof Error && error.message) || '图片选择失败');
      }
    },

    remove: (tempId: number) => {
      if (!isLocked()) drop(tempId);
    },

    type: (text: string) => {
      if (!isLocked()) patch({ text: cut(text) });
    },

    save: async () => {
      if (isLocked() || !maySave(draft.get())) return;
      const { pictures, text } = draft.get();
      const urls = pictures.map(({ uploadedUrl }) => uploadedUrl).filter(Boolean);
      patch({ isSaving: true });
      const end = await means.save({ record_images: urls.join(','), record_text: text });
      patch({ isSaving: false });
      if (end) tell(KINDS[end.is], end.text);
    },

    closeNotice: () => {
      const { notice } = draft.get();
      patch({ notice: null });
      if (notice?.kind === 'saved') means.leave();
    },
  };
}
