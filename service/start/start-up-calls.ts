import { randomUUID } from 'node:crypto';

import { Refusal, text, whole } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import { findPage } from './pages.ts';

/** What the client asks for before its first screen, and the texts that it shows to everyone. */
export function startUpCalls({ open, signedIn }: Calls, { notices }: World) {
  signedIn.get('/api/app/splash-ad', () => ({
    request_id: randomUUID(),
    has_ad: true,
    ad: {
      id: 1,
      show_id: randomUUID(),
      creative_type: 'image',
      image_url: '/pictures/cover/12.svg',
      duration_seconds: 4,
      skip_after_seconds: 1,
      click_action: { type: 'native_route', value: '/events' },
    },
  }));
  signedIn.post('/api/app/splash-ad/event', () => ({}));

  open.post('/api/index/app_up', ({ edition_number }) => ({
    edition_number,
    edition_issue: 1,
    package_type: 0,
    edition_force: 0,
    describe: '当前已是最新版本',
    edition_url: '',
    ios_url: '',
  }));

  function readNews(id: number) {
    const news = notices.news(id);
    return news && { title: news.title ?? '', detail: news.content };
  }

  open.post('/api/index/page', ({ id, type, title }) => {
    const page = text(type) === 'msg' ? readNews(whole(id)) : findPage(text(id), text(title));
    if (!page) throw new Refusal('没有找到这篇内容');
    return page;
  });
}
