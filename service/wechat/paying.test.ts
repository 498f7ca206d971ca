import assert from 'node:assert/strict';
import { test } from 'node:test';
import { runInNewContext } from 'node:vm';

import { Refusal } from '../frame/calls.ts';
import { openService } from '../testing.ts';
import { WECHAT_SCRIPT } from './calls.ts';

const { origin, world } = await openService();

/** Pays through the page's script, for a user who gives this answer. */
async function pay(prepayId: string, answer: boolean) {
  const asked: string[] = [];
  const page: any = {
    fetch: (path: string, init: RequestInit) => fetch(origin + path, init),
    confirm: (question: string) => asked.push(question) && answer,
  };
  runInNewContext(await (await fetch(origin + WECHAT_SCRIPT)).text(), page);
  return { ...(await page.ExpoDomWebView.expoModulesProxy.WechatNative.pay({ prepayId })), asked };
}

test('a payment is booked on a yes, and only once', async () => {
  let booked = 0;
  const { prepayId } = world.wechat.openPayment({ title: '机械键盘', yuan: 29.9, onPaid: () => booked++ });
  assert.deepEqual(await pay(prepayId, false), { errCode: -2, asked: ['本地模拟支付，不会扣款\n\n机械键盘\n¥29.90'] });
  assert.equal(booked, 0);
  assert.equal((await pay(prepayId, true)).errCode, 0);
  assert.equal((await pay(prepayId, true)).errCode, 0);
  assert.equal(booked, 1);
});

test('an unknown or refused payment fails in words that are no cancel', async () => {
  const onPaid = () => {
    throw new Refusal('订单已取消');
  };
  const refused = world.wechat.openPayment({ title: '机械键盘', yuan: 1, onPaid });
  for (const prepayId of ['wx-of-another-service', refused.prepayId, refused.prepayId]) {
    const { errCode, errStr } = await pay(prepayId, true);
    assert.equal(errCode, -1);
    assert.doesNotMatch(errStr, /取消|cancel/i);
  }
});
