import { useEffect, useEffectEvent } from 'react';

import { serviceClock } from '@/core/realtime/service-clock';
import { readTime } from '@/core/time';

import type { SignupWindow } from './records';
import { signupOf } from './signup';

/** From the start of a signup on, until it is open; ever more rarely where the service keeps it shut. */
const FIRST_WAIT_MS = 2000;
const GROWTH = 1.2;

/** The places go within minutes: whoever waits on a page learns as soon as one of its signups has opened. */
export function useSignupStart(records: SignupWindow[], askAgain: () => void): void {
  const awaited = records.filter((record) => signupOf(record) === 'soon');
  const opensAt = Math.min(...awaited.map((record) => readTime(record.signup_start_time)?.getTime() ?? Infinity));
  const onDue = useEffectEvent(askAgain);
  useEffect(() => {
    if (opensAt === Infinity) return;
    let wait = FIRST_WAIT_MS;
    let timer = setTimeout(check, wait);
    function check() {
      // Both clocks must have passed it: the service's opens the signup, and the phone's the button.
      if (Math.min(serviceClock.now(), Date.now()) > opensAt) {
        onDue();
        wait *= GROWTH;
      }
      timer = setTimeout(check, wait);
    }
    return () => clearTimeout(timer);
  }, [opensAt]);
}
