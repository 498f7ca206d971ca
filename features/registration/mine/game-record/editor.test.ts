import { ApiError } from '@/core/api/api-error';
import type { PickedFile } from '@/core/platform/pick-picture';

import { createRecordEditor, maySave } from './editor';

const PICTURE: PickedFile = { kind: 'image', uri: 'file:///shot.png', name: 'shot.png', type: 'image/png' };
const settled = () => new Promise((resolve) => setTimeout(resolve));

function open(record_images: string[] = [], record_text = '') {
  const uploads: PromiseWithResolvers<string>[] = [];
  const saving = Promise.withResolvers<{ is: 'done'; text: string }>();
  const means = {
    pick: async () => [PICTURE],
    upload: () => uploads[uploads.push(Promise.withResolvers()) - 1]!.promise,
    save: jest.fn(() => saving.promise),
    leave: jest.fn(),
  };
  return { editor: createRecordEditor({ record_images, record_text }, means), uploads, saving, ...means };
}

test('running uploads count towards nine, settle each for itself, and keep the order they were picked in', async () => {
  const { editor, uploads, save } = open(['a', 'b', 'c', 'd', 'e', 'f']);
  for (let press = 0; press < 4; press += 1) void editor.add();
  await settled();
  expect(uploads).toHaveLength(3);

  uploads[2]!.resolve('third');
  uploads[1]!.reject(new ApiError('图片太大'));
  await settled();
  expect(editor.get().notice).toEqual({ kind: 'uploadFailed', message: '图片太大' });
  expect(maySave(editor.get())).toBe(false);

  uploads[0]!.resolve('first');
  await settled();
  editor.remove(editor.get().pictures[1]!.tempId);
  void editor.save();
  expect(save).toHaveBeenCalledWith({ record_images: 'a,c,d,e,f,first,third', record_text: '' });
});

test('nothing changes while a save runs, and its notice leaves the page once', async () => {
  const { editor, uploads, saving, save, leave } = open(['a'], ' 打野 ');
  void editor.save();
  void editor.save();
  editor.type('辅助');
  editor.remove(editor.get().pictures[0]!.tempId);
  await editor.add();
  saving.resolve({ is: 'done', text: '已保存' });
  await settled();
  expect(editor.get()).toMatchObject({ text: '打野', pictures: [{ uploadedUrl: 'a' }] });

  editor.closeNotice();
  editor.closeNotice();
  expect([save.mock.calls.length, uploads.length, leave.mock.calls.length]).toEqual([1, 0, 1]);
});

test('a text that came too long cannot be saved until an edit cuts it, between characters', () => {
  const long = `${'字'.repeat(999)}🏆`;
  const { editor } = open([], long);
  expect(maySave(editor.get())).toBe(false);
  editor.type(`${long}!`);
  expect(editor.get().text).toBe('字'.repeat(999));
  expect(maySave(editor.get())).toBe(true);
});
