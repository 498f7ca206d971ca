import { gameOf } from '../companions/companions.ts';
import { Refusal, whole } from '../frame/calls.ts';
import { freeIn } from '../gifts/gifts.ts';
import type { Person } from '../people/person.ts';
import type { Calls, World } from '../world.ts';
import { readChanges } from './applications.ts';
import { serviceRecord } from './records.ts';

export function workspaceCalls({ signedIn }: Calls, { companions, giftBox }: World) {
  function own(id: unknown, me: Person) {
    const found = companions.certifiedOf(me).find((companion) => companion.id === whole(id));
    if (!found) throw new Refusal('服务不存在');
    return found;
  }

  signedIn.post('/api/games/userIndex', (_, me) => ({
    info: { id: me.id, gift_money: freeIn(giftBox(me)), money_total: giftBox(me).income },
    game: companions.certifiedOf(me).map(serviceRecord),
  }));

  signedIn.post('/api/games/zanting', ({ id, type }, me) => {
    own(id, me).isPaused = whole(type) === 1;
  });

  signedIn.post('/api/games/zanting_yijian', ({ type }, me) => {
    for (const companion of companions.certifiedOf(me)) companion.isPaused = whole(type) === 1;
  });

  signedIn.post('/api/games/delGoods', ({ id }, me) => companions.remove(own(id, me)));

  signedIn.post('/api/games/edit_goods', (asked, me) => {
    const companion = own(asked.id, me);
    companions.sendForReview(companion, readChanges(asked, gameOf(companion)));
  });

  /** Nothing here depends on where somebody is. */
  signedIn.post('/api/games/weizhi', () => null);
}
