import { type Companion, gameOf, priceRecords } from '../companions/companions.ts';
import { type Asked, Refusal, text, whole } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import { appConfig } from '../start/config-calls.ts';
import type { Calls, World } from '../world.ts';
import type { Booking } from './orders.ts';
import { applicationRecord, serviceRecord } from './records.ts';

/** Real services send some lists as objects keyed "0", "1", …; so does this one. */
const SERVICE_WITH_KEYED_PRICES = 106;

const shownPrices = (companion: Companion) =>
  companion.id === SERVICE_WITH_KEYED_PRICES
    ? Object.fromEntries(priceRecords(companion).entries())
    : priceRecords(companion);

function readMeeting({ yutime, address }: Asked) {
  if (!text(address)) throw new Refusal('请填写见面地址');
  if (!text(yutime)) throw new Refusal('请选择预约时间');
  return { time: text(yutime), address: text(address) };
}

/** Whether a sum that the buyer was shown is no longer the own one. A client need not send it. */
const hasChanged = (shown: unknown, own: number) => shown !== undefined && Number(text(shown)) !== own;

export function bookingCalls(calls: Calls, { bindings, companions, orders, venues }: World) {
  function find(id: unknown): Companion {
    const found = companions.onShow().find((companion) => companion.id === whole(id));
    if (!found) throw new Refusal('服务不存在或已下架');
    return found;
  }

  calls.open.post('/api/games/good_show', ({ game_id }, me) => {
    const companion = find(game_id);
    const { person, album, reviews, labels, travelFee } = companion;
    const tabs = companions.of(person).filter((other) => other === companion || !other.isPaused);
    const feeNote = travelFee > 0 ? `应付总额含路费 ${travelFee} 钻石。` : '';
    return {
      ...serviceRecord(companion),
      ...applicationRecord(companion),
      money_list: shownPrices(companion),
      meumlist: tabs.map((tab) => ({ id: tab.id, name: gameOf(tab).title, game_image: gameOf(tab).image })),
      pic: album.map((image, index) => ({ id: index + 1, image })),
      order: reviews.map(({ author, stars, text: p_content, at }) => ({
        user_id: author.id,
        avatar: author.avatar,
        nickname: author.nickname,
        date: at,
        p_content,
        dafen: stars,
      })),
      ping_num: reviews.length,
      order_num: companion.orders,
      dafen: companion.rating || '',
      avatar: person.avatar,
      nickname: person.nickname,
      sex: person.sex,
      caifuzhi: person.wealth,
      meilizhi: person.charm,
      tags_ids: labels.map((label) => gameOf(companion).labels.indexOf(label) + 1).join(','),
      label: labels.map((title) => ({ title })),
      newTag: person.tags.map((name) => ({ name })),
      gonggao: companion.notice,
      site_moneyname: appConfig.site_moneyname,
      lufei: travelFee,
      juli: companion.isInPerson ? 3.2 : 0,
      my_money: me?.money ?? '',
      order_keys: `${feeNote}有可用优惠券时自动抵扣一张，实际扣除的钻石少于应付总额。下单后请留意消息，接单前可以申请取消。`,
    };
  });

  calls.open.post('/api/games/good_show_price', ({ game_id }) => ({ money_list: shownPrices(find(game_id)) }));

  /** Price, kind and travel fee are the service's own; nobody pays more or less than they were shown. */
  function readBooking(asked: Asked, buyer: Person): Booking {
    const companion = find(asked.id);
    const price = companion.prices.find(({ unit, amount }) => unit === text(asked.danwei) && amount > 0);
    const count = whole(asked.num);
    if (!buyer.settings.is_renzheng) throw new Refusal('请先完成实名认证后再下单');
    if (companion.person === buyer) throw new Refusal('不能购买自己的服务');
    if (companion.person.blocked.has(buyer.id)) throw new Refusal('对方暂不接受你的预约');
    if (companion.isPaused) throw new Refusal('该服务已暂停接单');
    if (!price) throw new Refusal('该服务不提供此单位，请重新选择');
    if (count < 1) throw new Refusal('购买数量不正确');
    if (hasChanged(asked.price, price.amount) || hasChanged(asked.lufei, companion.travelFee)) {
      throw new Refusal('价格已变化，请确认后重新下单');
    }
    const meeting = companion.isInPerson ? readMeeting(asked) : undefined;
    return { companion, buyer, price, count, meeting, remark: text(asked.remark) };
  }

  const place = (booking: Booking) => ({ id: orders.place(booking).id });

  for (const path of ['/api/games/paygoods', '/api/games/paygoods_down']) {
    calls.signedIn.post(path, (asked, me) => place(readBooking(asked, me)));
  }

  const venueFamily = calls.family({ success: 200 });
  for (const path of ['/api/v1/netbar/order/online', '/api/v1/netbar/order/offline']) {
    venueFamily.signedIn.post(path, (asked, me) => {
      const booking = readBooking(asked, me);
      const venue = venues.find(asked.netbar_id);
      // The venue earns a share of the order, and its id comes from an address that anybody can write.
      if (!bindings.at(venue, 'bound').some(({ person }) => person === booking.companion.person)) {
        throw new Refusal('该电竞师未绑定此网吧，请返回网吧页面重新选择');
      }
      return place({ ...booking, venue });
    });
  }
}
