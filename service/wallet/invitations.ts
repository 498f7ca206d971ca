import type { GiftBox } from '../gifts/gifts.ts';
import { bookIncome } from '../gifts/income.ts';
import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';

/** Diamonds for each friend who registers. */
export const REGISTRATION_REWARD = 20;
/** Of the diamonds that an invited friend buys, paid in coins. */
export const RECHARGE_PERCENT = 5;

export type IncomeGround = Ground & { giftBox: (person: Person) => GiftBox };

type Invitation = { friend: Person; inviter: Person; at: number };

export function createInvitations({ clock, wallet, giftBox }: IncomeGround) {
  /** The newest first. */
  const all: Invitation[] = [];
  const inviterOf = (person: Person) => all.find(({ friend }) => friend === person)?.inviter;

  return {
    all,
    inviterOf,
    sentBy: (person: Person) => all.filter(({ inviter }) => inviter === person),

    /** For somebody who has just registered. */
    welcome: (friend: Person, inviter: Person) => {
      // An id can be guessed, also the one that the next registration will get.
      if (friend === inviter) return;
      all.unshift({ friend, inviter, at: clock.now() });
      wallet.earn(inviter, REGISTRATION_REWARD, `邀请好友注册：${friend.nickname}`);
    },

    rewardRecharge: (friend: Person, diamonds: number, at = clock.now()) => {
      const inviter = inviterOf(friend);
      if (!inviter) return;
      const amount = (diamonds * RECHARGE_PERCENT) / 100;
      bookIncome(giftBox(inviter), { kind: 'invitation', amount, description: '好友充值奖励', from: friend, at });
    },
  };
}
