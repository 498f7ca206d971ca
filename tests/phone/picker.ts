// A phone's album and camera as expo-image-picker opens them. The user takes one picture or video.
import type { Files } from './files.ts';
import { type Cover, createPermission } from './permission.ts';

export type Kind = 'images' | 'videos';

/** `picked` was taken while the system had ended the app, and waits for it. */
export function createPicker(files: Files, cover: Cover, picked?: Kind) {
  const permission = createPermission(cover);
  let pending = picked;

  const take = (kind: Kind) => ({
    canceled: false,
    assets: [
      kind === 'images'
        ? { type: 'image', ...files.write('file:///picture.jpeg'), width: 800, height: 600 }
        : { type: 'video', ...files.write('file:///video.mp4'), width: 800, height: 600, duration: 4000 },
    ],
  });

  async function launchImageLibraryAsync({ mediaTypes }: { mediaTypes: Kind[] }) {
    cover();
    return take(mediaTypes[0]!);
  }

  return {
    module: {
      getCameraPermissionsAsync: permission.read,
      requestCameraPermissionsAsync: permission.request,
      launchImageLibraryAsync,
      launchCameraAsync: async (options: { mediaTypes: Kind[] }) => {
        if (!(await permission.request()).granted) throw new Error('User rejected permissions');
        return launchImageLibraryAsync(options);
      },
      getPendingResultAsync: async () => {
        const kind = pending;
        pending = undefined;
        return kind ? take(kind) : null;
      },
    },
  };
}
