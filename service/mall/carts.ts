import { Refusal } from '../frame/calls.ts';
import type { Person } from '../people/person.ts';
import { type Line, ensureCanBeBought } from './shelves.ts';

export type CartLine = Line & { id: number; owner: Person };
export type Carts = ReturnType<typeof createCarts>;

export function createCarts() {
  /** The newest first. */
  let all: CartLine[] = [];
  let lastId = 0;

  const of = (owner: Person) => all.filter((line) => line.owner === owner);
  /** Asks no questions: the sample has lines that could not be added today. */
  const put = (owner: Person, line: Line) => void all.unshift({ ...line, id: ++lastId, owner });

  function setQuantity(line: CartLine, quantity: number) {
    ensureCanBeBought({ ...line, quantity });
    line.quantity = quantity;
  }

  return {
    of,
    put,
    setQuantity,

    find(owner: Person, id: number) {
      const line = of(owner).find((one) => one.id === id);
      if (!line) throw new Refusal('购物车中没有这件商品');
      return line;
    },

    add(owner: Person, line: Line) {
      ensureCanBeBought(line);
      const held = of(owner).find(({ variant }) => variant === line.variant);
      if (held) setQuantity(held, held.quantity + line.quantity);
      else put(owner, line);
    },

    /** As many pieces as were ordered: what is bought directly may lie in the cart as well. */
    takeOut(owner: Person, lines: Line[]) {
      for (const held of of(owner)) {
        held.quantity -= lines.find(({ variant }) => variant === held.variant)?.quantity ?? 0;
      }
      all = all.filter(({ quantity }) => quantity > 0);
    },
  };
}
