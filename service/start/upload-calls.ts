import type { Calls, World } from '../world.ts';

export function uploadCalls({ upload }: Calls, { uploads }: World) {
  for (const path of ['/api/user/up_img', '/api/user/up_mp3']) {
    upload(path, async (file) => ({ file: await uploads.keep(file) }));
  }
}
