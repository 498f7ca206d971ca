import type { Ground } from '../ground.ts';
import { createBags } from './bags.ts';
import { earlierReports } from './sample/feedback.ts';
import { wareNamed } from './shop.ts';

const wornByOthers = { 云川: ['冠军桂冠', '峡谷野王'], 柚子汽水: ['春日樱语'], 拉满弓: ['烈焰之翼', '一战超神'] };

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

  for (const [name, titles] of Object.entries(wornByOthers)) {
    for (const title of titles) bags.use(bags.give(people.named(name), wareNamed(title)));
  }

  return { bags, feedback: earlierReports(player) };
}
