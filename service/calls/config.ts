import type { Calls } from '../calls.ts';

const emoji = ['😀', '😂', '🥰', '😎', '🤔', '😭', '😡', '👍', '🙏', '🎉', '🔥', '💜', '🎮', '🏆', '🍗', '🌙'];

export function configCalls({ open }: Calls) {
  open.get('/api/index/GetConfig', () => ({
    emolist: [{ id: 1, title: '常用', data: emoji }],
    ios_check: 0,
    regtype: 0,
    wxchat_appid: '',
    wxchat_redirect_uri: '',
    site_moneyname: '钻石',
    gift_tixian_name: '礼物收益',
    tiezi_zishu: 1000,
    vocd_add_time: 60,
    huatishu: 3,
    is_goods_pay: 1,
  }));
}
