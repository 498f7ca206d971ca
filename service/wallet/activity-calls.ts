import { Refusal, text } from '../frame/calls.ts';
import { dayText } from '../frame/times.ts';
import type { Calls, World } from '../world.ts';
import { prizeRecords } from './wheel.ts';

const V2 = '/api/v2/PlatformActivity';
const V3 = '/api/v3/PlatformActivity';
const NO_SUCH_DRAW = 35_001;

export function activityCalls(calls: Calls, { clock, checkins, wheel }: World) {
  // The wheel knows a request again under either version.
  const { signedIn } = calls.family({ handlesRepeats: true });
  const day = () => ({ activity: { enabled: 1, start_at: 0, end_at: 0 }, business_date: dayText(clock.now()) });

  signedIn.get(`${V3}/checkinStatus`, (_, me) => ({ ...day(), ...checkins.statusOf(me) }));

  signedIn.post(`${V3}/checkin`, (_, me) => checkins.checkIn(me));

  signedIn.get(`${V3}/lotteryStatus`, (_, me) => ({
    ...day(),
    quota: checkins.today(me)?.drawsLeft ?? 0,
    pool_available: true,
    prizes: prizeRecords,
  }));

  for (const root of [V2, V3]) {
    signedIn.post(`${root}/lotteryDraw`, ({ request_id }, me) => {
      if (!/^[\w-]{8,64}$/.test(text(request_id))) throw new Refusal('抽奖请求编号无效');
      return wheel.draw(me, text(request_id));
    });

    signedIn.get(`${root}/lotteryResult`, ({ request_id }, me) => {
      const result = wheel.resultOf(me, text(request_id));
      if (!result) throw new Refusal('抽奖记录不存在', NO_SUCH_DRAW);
      return result;
    });
  }
}
