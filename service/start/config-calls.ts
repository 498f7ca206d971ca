import type { Calls } from '../world.ts';

const stickers = (from: number) => Array.from({ length: 12 }, (_, index) => `/pictures/sticker/${from + index}.svg`);

/** The chat hands it out too. */
export const appConfig = {
  emolist: [
    { id: 1, name: '小伙伴', emolist_pic: stickers(0) },
    { id: 2, name: '开黑', emolist_pic: stickers(12) },
  ],
  ios_check: 0,
  /** 1: accounts have a password, which the settings offer to change. */
  regtype: 1,
  wxchat_appid: '',
  wxchat_redirect_uri: '',
  site_moneyname: '钻石',
  gift_tixian_name: 'Talvo币',
  /** How many messages somebody may send before the other answers. */
  siliaoxianzhi: 5,
  tiezi_zishu: 1000,
  vocd_add_time: 60,
  huatishu: 3,
  is_goods_pay: 1,
};

export function configCalls({ open }: Calls) {
  open.get('/api/index/GetConfig', () => appConfig);
}
