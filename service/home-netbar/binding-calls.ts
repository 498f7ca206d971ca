import { type Asked, Refusal, text, whole } from '../frame/calls.ts';
import { talvoNumber } from '../people/people.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import type { Binding, BindingStatus } from './bindings.ts';
import { itemsOf, venueStatus } from './records.ts';

const V1 = '/api/v1/netbar';

const bindingRecord = ({ id, venue, person, status }: Binding) => ({
  id,
  venue_id: venue.id,
  player_user_id: person.id,
  status,
});

const playerRecord = (binding: Binding) => ({
  ...bindingRecord(binding),
  nickname: binding.person.nickname,
  avatar: binding.person.avatar,
  talvo_id: talvoNumber(binding.person),
});

const relationRecord = (binding: Binding) => ({
  ...bindingRecord(binding),
  venue_name: binding.venue.name,
  venue_status: venueStatus(binding.venue),
  venue_no: binding.venue.no,
});

function move(binding: Binding | null | undefined, from: BindingStatus, to: BindingStatus) {
  if (binding?.status !== from) throw new Refusal('绑定状态已变化，请刷新确认');
  binding.status = to;
}

export function bindingCalls({ signedIn }: Calls, { venues, bindings, companions }: World) {
  const isEligible = (person: Person) => companions.certifiedOf(person).length > 0;

  signedIn.get(`${V1}/players`, (asked) =>
    itemsOf(bindings.at(venues.find(asked.venue_id), 'bound').map(playerRecord), asked),
  );

  signedIn.get(`${V1}/player/status`, (_, me) => {
    const binding = bindings.of(me);
    return { eligible: isEligible(me), relation: binding && relationRecord(binding) };
  });

  signedIn.post(`${V1}/player/apply`, ({ venue_id }, me) => {
    if (!isEligible(me)) throw new Refusal('仅符合平台陪玩资格的账号可以申请绑定');
    bindings.apply(me, venues.find(venue_id));
  });

  signedIn.post(`${V1}/player/cancel`, (_, me) => move(bindings.of(me), 'pending', 'unbound'));

  signedIn.post(`${V1}/player/leave`, (_, me) => move(bindings.of(me), 'bound', 'unbound'));

  signedIn.get(`${V1}/owner/players`, (asked, me) => {
    const venue = venues.own(me);
    return { ...itemsOf(bindings.at(venue, text(asked.status)).map(playerRecord), asked), venue_id: venue.id };
  });

  /** An owner decides only about those at their own venue. */
  function decide({ player_user_id }: Asked, owner: Person, from: BindingStatus, to: BindingStatus) {
    const binding = bindings.at(venues.own(owner), from).find(({ person }) => person.id === whole(player_user_id));
    move(binding, from, to);
  }

  signedIn.post(`${V1}/owner/player-review`, (asked, me) => {
    if (asked.decision === 'reject') return decide(asked, me, 'pending', 'rejected');
    if (asked.decision !== 'approve') throw new Refusal('审核结果不正确');
    if (!venues.own(me).isOpen) throw new Refusal('网吧非营业状态，不能批准新绑定');
    return decide(asked, me, 'pending', 'bound');
  });

  signedIn.post(`${V1}/owner/player-unbind`, (asked, me) => decide(asked, me, 'bound', 'unbound'));
}
