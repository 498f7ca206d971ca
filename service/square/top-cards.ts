import type { Person } from '../people/person.ts';

type TopCard = { id: number; owner: Person };

/** Clients know the card by this name. */
export const TOP_CARD = { name: '置顶卡', image: '/pictures/top-card/0.svg' };

/** The one stock of the cards that pin a post. */
export function createTopCards() {
  const all = new Set<TopCard>();
  let lastId = 9000;
  return {
    of: (person: Person) => [...all].filter(({ owner }) => owner === person),
    give: (owner: Person) => {
      lastId += 1;
      all.add({ id: lastId, owner });
    },
    useUp: (card: TopCard) => void all.delete(card),
  };
}
