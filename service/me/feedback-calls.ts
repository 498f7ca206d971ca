/*
 * Takes in feedback and lists it back to its author. Entries go into the world's shared list,
 * newest first, with the reply already written; whether it shows is worked out from the clock on
 * each reading, so no timer is needed.
 */
import { type Asked, Refusal, page, text } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import type { Attachment } from './report.ts';

const HANDLING_SECONDS = 20;
const PAGE_SIZE = 10;

/**
 * Anything but an array counts as no attachments, while one bad entry refuses the whole
 * submission.
 */
function readAttachments(sent: unknown): Attachment[] {
  const attachments = (Array.isArray(sent) ? sent : []).map((each: Asked | null): Attachment => {
    const [url, type] = [text(each?.url), each?.type];
    if (!url || (type !== 'image' && type !== 'video')) throw new Refusal('附件无效，请重新上传');
    return { url, type };
  });
  // One video lowers the limit for the whole list, so an image beside a video is refused.
  const most = attachments.some(({ type }) => type === 'video') ? 1 : 3;
  if (attachments.length > most) throw new Refusal('最多3张图片或1个视频');
  return attachments;
}

export function feedbackCalls({ signedIn }: Calls, { feedback, clock }: World) {
  signedIn.post('/api/feedback/submit', (asked, author) => {
    const content = text(asked.content);
    if (!content || content.length > 1000) throw new Refusal('反馈内容应为 1 到 1000 个字');
    // The attachments are read before unshift runs, so a refusal leaves the list unchanged. Ids
    // stay unique as long as entries are never removed.
    feedback.unshift({
      id: feedback.length + 1,
      author,
      content,
      attachments: readAttachments(asked.attachments),
      sentAt: clock.now(),
      reply: '感谢你的反馈，我们已经记录并转交给相关同事，有进展会第一时间告诉你。',
    });
  });

  signedIn.post('/api/feedback/mine', (asked, me) => {
    const rows = feedback
      .filter(({ author }) => author === me)
      .map(({ id, content, attachments, sentAt, reply }) => ({
        id,
        content,
        attachments,
        create_time: sentAt,
        ...(clock.hasPassed(sentAt, HANDLING_SECONDS)
          ? { status_text: '已处理', admin_reply: reply, handled_time: sentAt + HANDLING_SECONDS }
          : { status_text: '待处理', admin_reply: '', handled_time: 0 }),
      }));
    return page(rows, asked, PAGE_SIZE);
  });
}
