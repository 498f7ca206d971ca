import { Refusal, text } from '../frame/calls.ts';
import type { Calls, World } from '../world.ts';
import { CHECKIN_REWARDS, POINTS_VALID_DAYS } from './points.ts';
import { drawRecord, itemsOf, poolRecord } from './records.ts';

const NETBAR = '/api/v1/netbar';

export function lotteryCalls({ signedIn }: Calls, { clock, venues, points, lottery }: World) {
  signedIn.get(`${NETBAR}/points`, ({ venue_id }, me) => {
    const venue = venues.find(venue_id);
    return {
      balance: points.balanceOf(me, venue),
      today_venue_id: points.checkinOf(me)?.venue.id ?? null,
      reward_tier: points.tierOf(me, venue),
      rules: { checkin_rewards: CHECKIN_REWARDS, points_validity_days: POINTS_VALID_DAYS },
      batches: points
        .batchesOf(me, venue)
        .map(({ id, remaining, expiresAt }) => ({ id, remaining, expires_at: expiresAt })),
    };
  });

  signedIn.post(`${NETBAR}/checkin`, ({ venue_id }, me) => points.checkIn(me, venues.find(venue_id)));

  signedIn.get(`${NETBAR}/lottery/pool`, ({ venue_id }) => {
    const venue = venues.find(venue_id);
    return poolRecord(venue, lottery.poolOf(venue));
  });

  signedIn.post(`${NETBAR}/lottery/draw`, ({ venue_id, request_id, expected_version }, me) => {
    if (!/^[\w-]{8,64}$/.test(text(request_id))) throw new Refusal('请求号格式不正确');
    const { draw, duplicate } = lottery.draw(me, venues.find(venue_id), text(request_id), text(expected_version));
    // The winner's screen has it only as a QR code, which is of no use to whoever has no camera.
    if (draw.prize && !duplicate) console.log(`兑奖码  ${draw.venue.no}  ${draw.redemptionCode}`);
    return { ...drawRecord(draw, clock.now()), duplicate };
  });

  signedIn.get(`${NETBAR}/lottery/records`, (asked, me) => {
    const venue = text(asked.venue_id) ? venues.find(asked.venue_id) : null;
    const records = lottery.draws
      .filter((draw) => draw.person === me && (!venue || draw.venue === venue))
      .filter(({ prize }) => prize || asked.mode !== 'winnings')
      .map((draw) => ({
        ...drawRecord(draw, clock.now()),
        manual_code: draw.manualCode,
        redemption_code: draw.redemptionCode,
      }));
    return itemsOf(records, asked);
  });
}
