// oxlint-disable-next-line typescript/triple-slash-reference -- the flows are checked without this folder's settings
/// <reference path="./qrcode.d.ts" />
import { toBuffer } from 'qrcode';

import { page, text, whole } from '../frame/calls.ts';
import { timeText } from '../frame/times.ts';
import type { Earning, Receipt } from '../gifts/gifts.ts';
import { toCents } from '../people/wallet.ts';
import type { Calls, World } from '../world.ts';
import { RECHARGE_PERCENT, REGISTRATION_REWARD } from './invitations.ts';

const PAGE = 10;

const linkOf = (id: number, origin: string) => `${origin}/?daren_id=${id}`;

export function incomeCalls({ open, signedIn }: Calls, { invitations, giftBox }: World) {
  signedIn.post('/api/Share/myFx', (_, me, origin) => {
    const friends = invitations.sentBy(me).length;
    const rewards = giftBox(me).earnings.filter(({ kind }) => kind === 'invitation');
    return {
      avatar: me.avatar,
      nickname: me.nickname,
      daren_nickname: invitations.inviterOf(me)?.nickname ?? '暂无',
      url: linkOf(me.id, origin),
      erweima: `/pictures/invitation/${me.id}.png`,
      yaoqing_open: 1,
      yaoqing_jiang_money: REGISTRATION_REWARD,
      xiaji_chong_fan: RECHARGE_PERCENT,
      reguser: friends,
      regsong: friends * REGISTRATION_REWARD,
      regchong: toCents(rewards.reduce((sum, { amount }) => sum + amount, 0)),
    };
  });

  open.get('/pictures/invitation/:file', async ({ file }, _, origin) => {
    const link = linkOf(whole(text(file).replace(/\.png$/, '')), origin);
    return new Response(await toBuffer(link, { scale: 16, margin: 2 }), { headers: { 'Content-Type': 'image/png' } });
  });

  signedIn.post('/api/Share/myFans', (asked, me) =>
    page(invitations.sentBy(me), asked, PAGE).data.map(({ friend: { id, nickname }, at }) => ({
      id,
      nickname,
      add_time: timeText(at),
    })),
  );

  /** The same for every `type`: the total that opens it as 4 counts all of the income, too. */
  signedIn.post('/api/user/gifmoney_log', (asked, me) => {
    const lines = giftBox(me)
      .earnings.map((earning, place) => ({ ...earning, id: place + 1 }))
      .sort((a, b) => b.at - a.at || b.id - a.id);
    const shown = page(lines, asked, PAGE);
    return { ...shown, data: shown.data.map(logRecord) };
  });
}

const logRecord = ({ id, amount, description, from, receipt, at }: Earning & { id: number }) => ({
  id,
  description,
  money: amount,
  create_time: timeText(at),
  nickname: from?.nickname ?? '',
  userAvatar: from?.avatar ?? '',
  income_detail: receipt && giftDetail(receipt, amount),
});

function giftDetail({ scene, gift, count }: Receipt, received: number) {
  const worth = gift.price * count;
  return {
    scene,
    gift_title: gift.title,
    quantity: count,
    diamond_total: worth,
    platform_income: toCents(worth - received),
    receiver_income: received,
    share_rate: toCents((received * 100) / worth),
  };
}
