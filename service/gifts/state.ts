import type { Ground } from '../ground.ts';
import type { Person } from '../people/person.ts';
import { createGiftBoxes } from './gifts.ts';
import { createGiving } from './giving.ts';
import { giveGifts, payOut, showerWithGifts } from './sample/gifts.ts';

export function giftState(ground: Ground) {
  const { people } = ground;
  const giftBox = createGiftBoxes();
  const besides = (person: Person) => people.all.filter((other) => other !== person);
  people.all.forEach((person, index) => giveGifts(giftBox(person), person, index, besides(person)));
  const darling = people.named('星野');
  showerWithGifts(giftBox(darling), darling, besides(darling));
  payOut(giftBox(people.named('云川')));
  return { giftBox, giveGift: createGiving(ground, giftBox) };
}
