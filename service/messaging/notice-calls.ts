import { type Asked, page, text } from '../frame/calls.ts';
import { timeText } from '../frame/times.ts';
import type { Person } from '../people/person.ts';
import { fansOf } from '../people/profile.ts';
import type { Calls, World } from '../world.ts';
import type { Notice, NoticeKind } from './notices.ts';

/** Clients take a shorter page for the last one. */
const PAGE = 10;

const row = ({ id, from, title, content, post, link, at }: Notice) => ({
  id,
  nickname: from?.nickname ?? '',
  avatar: from?.avatar ?? '',
  title: title ?? '',
  content,
  goods_id: post?.id ?? '',
  goods_image: post?.image ?? '',
  create_time: timeText(at),
  ...link,
});

export function noticeCalls({ signedIn }: Calls, { people, notices }: World) {
  const list = (kind: NoticeKind) => (asked: Asked, me: Person) => page(notices.of(me, kind).map(row), asked, PAGE);

  signedIn.post('/api/user/getMessageList', list('xitong'));
  signedIn.post('/api/user/commentMeList', list('ping'));
  signedIn.post('/api/user/likeMeList', list('zan'));

  /** Each time tells when its list was last opened; one that never was counts in full. */
  signedIn.post('/api/four/msgconut', ({ pingtime, zantime, xitongtime, flowgtime }, me) => {
    const countSince = (entries: { at: number }[], opened: unknown) =>
      entries.filter(({ at }) => at > Number(text(opened))).length;
    return {
      ping_num: countSince(notices.of(me, 'ping'), pingtime),
      zan_num: countSince(notices.of(me, 'zan'), zantime),
      xitong_num: countSince(notices.of(me, 'xitong'), xitongtime),
      guanzhu_num: countSince(fansOf(people, me), flowgtime),
    };
  });
}
