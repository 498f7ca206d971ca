import { Refusal, text, whole } from '../frame/calls.ts';
import { type Draw, statusOf } from '../home-netbar/lottery.ts';
import { drawRecord, itemsOf, prizeRecord } from '../home-netbar/records.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { THANKS_MOST, THANKS_USUAL, readPrizes } from './pool-versions.ts';

const OWNER = '/api/v1/netbar/owner';

const RECORD_MODES = new Map<unknown, (draw: Draw) => unknown>([
  ['draws', () => true],
  ['winnings', ({ prize }) => prize],
  ['redemptions', ({ redeemedAt }) => redeemedAt],
]);

export function prizeCalls({ signedIn, family }: Calls, { clock, venues, lottery, poolVersions }: World) {
  function openVenue(owner: Person) {
    const venue = venues.own(owner);
    if (!venue.isOpen) throw new Refusal('网吧已停止营业，奖池配置已锁定');
    return venue;
  }

  function winning(owner: Person, code: unknown) {
    const venue = venues.own(owner);
    const found = lottery.draws.find((draw) => draw.prize && draw.venue === venue && draw.redemptionCode === code);
    if (!found) throw new Refusal('兑奖码无效，或不属于本网吧');
    return found;
  }

  signedIn.get(`${OWNER}/prizes`, (_, me) => {
    const venue = venues.own(me);
    const { version, isPaused } = lottery.poolOf(venue);
    return {
      pool: { active_version_id: version, paused: isPaused },
      versions: poolVersions.of(venue).map(({ id, status, rejectReason = '', prizes }) => ({
        id,
        status,
        reject_reason: rejectReason,
        prizes: prizes.map((prize) => ({
          ...prizeRecord(prize),
          probability_bp: prize.chance,
          stock: poolVersions.stockOf(venue, prize),
        })),
      })),
      rules: { thanks_max_basis_points: THANKS_MOST, thanks_default_basis_points: THANKS_USUAL },
      management_limited: !venue.isOpen,
    };
  });

  signedIn.post(`${OWNER}/prize-draft`, ({ prizes }, me) => ({
    version_id: poolVersions.draft(openVenue(me), readPrizes(prizes)).id,
  }));

  signedIn.post(`${OWNER}/prize-submit`, ({ version_id }, me) => poolVersions.submit(openVenue(me), whole(version_id)));

  signedIn.post(`${OWNER}/lottery-pause`, ({ paused }, me) => {
    const pool = lottery.poolOf(openVenue(me));
    if (!pool.version) throw new Refusal('还没有生效奖池');
    pool.isPaused = paused === true;
  });

  // The frame gives a repeated request its first answer.
  family({ success: 200 }).signedIn.post(`${OWNER}/restock`, ({ prize_id, quantity, request_id }, me) => {
    if (!text(request_id) || whole(quantity) < 1) throw new Refusal('补库存请求格式不正确');
    const { id, stock } = poolVersions.restock(venues.own(me), whole(prize_id), whole(quantity));
    return { prize_id: id, stock };
  });

  signedIn.get(`${OWNER}/redemption`, ({ redemption_code }, me) =>
    drawRecord(winning(me, redemption_code), clock.now()),
  );

  signedIn.post(`${OWNER}/redeem`, ({ redemption_code }, me) => {
    const draw = winning(me, redemption_code);
    const status = statusOf(draw, clock.now());
    if (status === 'expired') throw new Refusal('奖品已过期，无法核销');
    draw.redeemedAt ||= clock.now();
    return { redeemed_at: draw.redeemedAt, duplicate: status === 'redeemed' };
  });

  signedIn.get(`${OWNER}/records`, (asked, me) => {
    const venue = venues.own(me);
    const isMeant = RECORD_MODES.get(asked.mode);
    if (!isMeant) throw new Refusal('记录类型不正确');
    const records = lottery.draws
      .filter((draw) => draw.venue === venue && isMeant(draw))
      .map((draw) => drawRecord(draw, clock.now()));
    return { venue_id: venue.id, ...itemsOf(records, asked) };
  });
}
