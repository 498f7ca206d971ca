import { minutesAgo } from '../frame/times.ts';
import { bookIncome } from '../gifts/income.ts';
import { isReadyAccount } from '../people/people.ts';
import { type IncomeGround, createInvitations } from './invitations.ts';

const DAY = 24 * 60;

export function incomeState(world: IncomeGround) {
  const { people, giftBox } = world;
  const invitations = createInvitations(world);
  const player = people.named('小满不打野');
  const companion = people.named('云川');

  // Earlier than her diamond log reaches back, which knows nothing of these rewards.
  const friends = people.all.filter((person) => !isReadyAccount(person)).slice(0, 23);
  invitations.all.push(
    ...friends.map((friend, place) => ({ friend, inviter: player, at: minutesAgo(30 * DAY + place * 3170) })),
    { friend: player, inviter: companion, at: minutesAgo(120 * DAY) },
  );
  [300, 680, 60, 1280].forEach((diamonds, place) => {
    invitations.rewardRecharge(friends[place * 3]!, diamonds, minutesAgo(420 + place * 5300));
  });

  const description = '订单投诉成立，扣回部分收入';
  bookIncome(giftBox(companion), { kind: 'correction', amount: -12, description, at: minutesAgo(2100) });
  return { invitations };
}
