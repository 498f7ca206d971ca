import type { Page, WebSocketRoute } from '@playwright/test';

import type { World } from '../../service/world.ts';
import { PLAYER } from '../accounts.ts';
import { button } from '../page.ts';
import { expect } from '../support.ts';

/** The ready player, and a ready account that has never talked to them. */
export function strangers({ people, chats }: World) {
  const me = people.byMobile(PLAYER)!;
  const peer = people.named('蓝鲸电竞馆');
  chats.between(me, peer).messages.length = 0;
  return { me, peer };
}

/** A chat of `count` texts, a minute apart, numbered from 1. */
export function longChat(world: World, count: number) {
  const { me, peer } = strangers(world);
  for (let number = 1; number <= count; number++) {
    const [from, to] = number % 3 ? [peer, me] : [me, peer];
    const content = `第${number}条${number % 5 ? '' : '，这一条写得长一些，好让气泡的高度各不相同。'}`;
    world.chats.send(from, to, { content, at: world.clock.now() - 60 * (count - number) });
  }
  return { me, peer };
}

export const chatWith = ({ id }: { id: number }) => `/messages/chat?toid=${id}`;

export const field = (page: Page) => page.getByPlaceholder('输入新消息');

export async function say(page: Page, text: string) {
  await field(page).fill(text);
  await button(page, '发送').click();
}

export const rowsOf = (page: Page) => page.getByTestId('message');

/** Where the numbered bubbles in sight stand. */
export const placesOf = (page: Page) =>
  rowsOf(page).evaluateAll((rows) => {
    const places = rows.map(
      (row) => [/第\d+条/.exec(row.textContent)?.[0], row.getBoundingClientRect().bottom] as const,
    );
    return Object.fromEntries(places.filter(([, bottom]) => bottom > 100 && bottom < 720)) as Record<string, number>;
  });

/** The same, once the list stands still. */
export async function placesAtRest(page: Page) {
  let places: Record<string, number> = {};
  await expect(async () => {
    const before = places;
    places = await placesOf(page);
    expect(places).toEqual(before);
  }).toPass({ intervals: [200] });
  return places;
}

/** The page's realtime connection, from its next loading on. While it is down, no other can be made. */
export async function holdLine(page: Page) {
  let isDown = false;
  let socket: WebSocketRoute | undefined;
  await page.routeWebSocket('**/ws/v2', (next) => {
    if (isDown) return next.close();
    socket = next;
    next.connectToServer();
  });
  return {
    cut: async () => {
      isDown = true;
      await socket!.close();
    },
    restore: () => {
      isDown = false;
    },
  };
}
