import { readFileSync } from 'node:fs';

import { text } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';

/** Where the page that the service serves finds its stand-in for the app's WeChat module. */
export const WECHAT_SCRIPT = '/local-wechat/module';

const script = readFileSync(new URL('module.js', import.meta.url), 'utf8');

/** Only that script calls these. Like WeChat it has no token: knowing a payment's id is the right to pay it. */
export function wechatCalls({ open }: Calls, { wechat }: World) {
  open.get(
    WECHAT_SCRIPT,
    () => new Response(script, { headers: { 'Content-Type': 'text/javascript; charset=utf-8' } }),
  );

  open.post('/local-wechat/payment', (asked) => {
    const { title, yuan } = wechat.find(text(asked.prepayId));
    return { title, yuan };
  });

  open.post('/local-wechat/pay', (asked) => wechat.pay(text(asked.prepayId)));
}
