import type { Ground } from '../ground.ts';
import { createBags } from './bags.ts';
import { earlierReports } from './sample-feedback.ts';
import { wareNamed } from './shop.ts';

export function meState({ people, clock }: Ground) {
  const bags = createBags(clock);
  const player = people.named('小满不打野');
  bags.give(player, wareNamed('烈焰之翼'), 0);
  bags.give(player, wareNamed('天选欧皇'), 0);
  bags.give(player, wareNamed('新星徽章'), 12);
  bags.give(player, wareNamed('极地冰晶'));
  bags.give(player, wareNamed('星河入梦'), 3);
  bags.use(bags.give(player, wareNamed('全队团宠'), 18));
  bags.use(bags.give(player, wareNamed('奶油猫耳'), 26));

  const companion = people.named('云川');
  for (const title of ['冠军桂冠', '峡谷野王']) bags.use(bags.give(companion, wareNamed(title)));

  return { bags, feedback: earlierReports(player) };
}
