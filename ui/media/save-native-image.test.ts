/*
 * Drives saveNativeImage against a phone kept in memory, where a map stands for the disk and a
 * list for the album. The tests hand the fakes in as services and then look at what reached the
 * album, under which name, and what is left on the disk. The picture me.png lies there from the
 * start and has to outlive every save.
 */
import { saveNativeImage } from './save-native-image';

jest.mock('@/core/platform/random-uuid', () => ({ randomUuid: () => 'own' }));

const web = 'https://files.example/a/photo.png?x=1';

/** What is on the disk, and what reached the album. */
function phone({ contentType = '', fails = false, bringsNothing = false, refuses = false } = {}) {
  const disk = new Map([['file:///photos/me.png', 'mine']]);
  const album: string[] = [];
  return {
    disk,
    album,
    mediaLibrary: {
      saveToLibraryAsync: async (uri: string) => {
        if (refuses) throw new Error('album full');
        // Looks the content up at this moment: the entry would end in =undefined if the file had
        // not been moved to this name before.
        album.push(`${uri}=${disk.get(uri)}`);
      },
    },
    fileSystem: {
      cacheDirectory: 'file:///cache/',
      makeFolder: async () => {},
      moveFile: async (from: string, to: string) => {
        disk.set(to, disk.get(from)!);
        disk.delete(from);
      },
      deleteFile: async (uri: string) => {
        // Deletes by prefix, so that removing a folder takes the files in it along.
        for (const name of disk.keys()) if (name.startsWith(uri)) disk.delete(name);
      },
      getContentAddress: async (uri: string) => uri,
      startDownload: (url: string, target: string) => {
        // The address serves as the content of its own file. It is written even when the download
        // then fails, so that the cleanup has something to remove.
        disk.set(target, url);
        const file = fails
          ? Promise.reject(new Error('404'))
          : Promise.resolve(bringsNothing ? null : { uri: target, contentType });
        return { file, cancel: async () => {} };
      },
    },
  };
}

const yes = async () => true;

// In the third case the name decodes to 'a b.jpg!thumb' and the ! becomes _. That leaves no known
// ending and no content type helps, so .jpg is added, and encoding the name brings %20 back.
it.each([
  [web, '', `photo.png=${web}`],
  ['https://files.example/avatar', 'image/webp', 'avatar.webp=https://files.example/avatar'],
  ['https://files.example/a%20b.jpg!thumb', '', 'a%20b.jpg_thumb.jpg=https://files.example/a%20b.jpg!thumb'],
  ["https://files.example/~*'.png", '', "___.png=https://files.example/~*'.png"],
])('puts %s (%s) into the album as %s and leaves nothing behind', async (uri, contentType, saved) => {
  const { disk, album, ...services } = phone({ contentType });
  expect(await saveNativeImage({ ...services, requestPermission: yes, uri })).toBe('saved');
  expect(album).toEqual([`file:///cache/own/${saved}`]);
  expect([...disk.keys()]).toEqual(['file:///photos/me.png']);
});

it('puts a picture there under the name that it is given', async () => {
  const { disk: _, album, ...services } = phone();
  await saveNativeImage({ ...services, requestPermission: yes, uri: web, fileName: 'code.png' });
  expect(album).toEqual([`file:///cache/own/code.png=${web}`]);
});

it.each([
  [{ fails: true }, '404'],
  [{ bringsNothing: true }, '图片下载未返回有效本地地址'],
  [{ refuses: true }, 'album full'],
])('fails and leaves nothing behind with %o', async (fault, text) => {
  const { disk, album, ...services } = phone(fault);
  await expect(saveNativeImage({ ...services, requestPermission: yes, uri: web })).rejects.toThrow(text);
  // The one file left is me.png.
  expect([album, disk.size]).toEqual([[], 1]);
});

it.each([
  ['data:image/png;base64,AA', true, 'unavailable'],
  ['file:///photos/me.png', true, 'unavailable'],
  [web, false, 'permission-denied'],
])('fetches nothing for %s with permission %s', async (uri, allowed, expected) => {
  const { disk, album, ...services } = phone();
  expect(await saveNativeImage({ ...services, requestPermission: async () => allowed, uri })).toBe(expected);
  expect([album, disk.size]).toEqual([[], 1]);
});
