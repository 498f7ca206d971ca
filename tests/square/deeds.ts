import type { Page } from '@playwright/test';

import { samplePosts } from '../../service/square/sample/history.ts';
import type { Deed } from '../deeds.ts';
import { press } from '../page.ts';
import { postText, setPacket, topButton } from './writing.ts';

/** All of these have been seen so often that one view more changes none of their texts. */
const pathOf = (id: number) => `/circle/details?id=${id}`;
const POST = pathOf(samplePosts.pinned);
/** A list draws new rows behind the others, so that their texts would come in another order than on a page opened anew. */
const UNCOMMENTED = pathOf(samplePosts.video);

async function comment(page: Page, text: string) {
  await page.getByRole('textbox').fill(text);
  await press(page, '发送评论');
}

async function deleteOwnComment(page: Page) {
  await comment(page, '写得真好');
  await press(page, '删除评论', '确定');
}

async function openPacket(page: Page) {
  await comment(page, '恭喜');
  await page.reload();
  await press(page, '领取红包', '開红包', '关闭红包结果');
}

async function publishWithPacket(page: Page, device: string) {
  await postText(page).fill(`来抢红包 ${device}`);
  await setPacket(page, '10', '2');
  await topButton(page, '发布动态').click();
}

// Not here: a report, whose drawer stays open over the post with what was typed.
const repeatable: Omit<Deed, 'mayRepeat'>[] = [
  { name: 'a like', path: '/square', press: ['点赞动态'], call: '**/likeGoods' },
  { name: 'a like of a comment', path: POST, press: ['点赞评论'], call: '**/likeComment' },
  { name: 'a comment', path: UNCOMMENTED, press: comment, call: '**/addGoodsComment', isRivalled: true },
  { name: 'a comment is deleted', path: POST, press: deleteOwnComment, call: '**/editcomment' },
  { name: 'a post is hidden', path: POST, press: ['帖子操作', '不感兴趣', '确定'], call: '**/notinterested' },
  { name: 'its author is blocked', path: POST, press: ['帖子操作', '拉黑用户', '确定拉黑'], call: '**/blacklist/add' },
];

export const square: Deed[] = [
  ...repeatable.map((deed) => ({ ...deed, mayRepeat: true })),
  {
    name: 'a post is bought',
    path: pathOf(samplePosts.paid),
    press: ['购买帖子', '确认支付'],
    call: '**/buy_goods',
  },
  {
    name: 'a circle is joined',
    path: pathOf(samplePosts.inPaidCircle),
    press: ['加入圈子', '确认支付'],
    call: '**/buy_cate',
  },
  { name: 'a red packet is opened', path: pathOf(samplePosts.packet), press: openPacket, call: '**/open_hongbao' },
  {
    name: 'a vote',
    path: pathOf(samplePosts.poll),
    press: ['投票给打野'],
    call: '**/do_vote',
    isRivalled: true,
  },
  {
    name: 'a post with a red packet',
    path: '/publish',
    press: publishWithPacket,
    call: '**/addNewGoods',
    isRivalled: true,
  },
];
