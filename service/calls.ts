import type { Context, Hono } from 'hono';

import type { People, Person } from './people.ts';

/** A "no" with the text that the client shows. */
export class Refusal extends Error {}

/** What a call brought, from its query and its JSON body alike: outside input, to be read with `text` and `whole`. */
export type Asked = Record<string, unknown>;

type Answer<Extra extends unknown[]> = (asked: Asked, ...extra: Extra) => unknown;
type Family<Extra extends unknown[]> = {
  get: (path: string, answer: Answer<Extra>) => void;
  post: (path: string, answer: Answer<Extra>) => void;
};

/** How a family of calls is declared: for anyone, or for whoever is signed in. */
export type Calls = { open: Family<[me: Person | null]>; signedIn: Family<[me: Person]> };

export const text = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';

export const whole = (value: unknown, otherwise = 0): number => {
  const number = Number(text(value) || otherwise);
  return Number.isSafeInteger(number) ? number : otherwise;
};

/** One page of a list, in the form most calls answer with. */
export function page<T>(list: T[], asked: Asked, size = 20) {
  const current = Math.max(whole(asked.page, 1), 1);
  return {
    data: list.slice((current - 1) * size, current * size),
    total: list.length,
    per_page: size,
    current_page: current,
    last_page: Math.max(Math.ceil(list.length / size), 1),
  };
}

async function read(context: Context): Promise<Asked> {
  const query = context.req.query();
  try {
    const body: unknown = JSON.parse(await context.req.text());
    return { ...query, ...(typeof body === 'object' && !Array.isArray(body) ? body : {}) };
  } catch {
    return query;
  }
}

export function createCalls(app: Hono, people: People): Calls {
  const handle = (answer: (asked: Asked, me: Person | null) => unknown) => async (context: Context) => {
    try {
      const me = people.byToken(context.req.header('token') ?? '');
      const data = await answer(await read(context), me);
      return context.json({ code: 1, msg: 'ok', data: data ?? null });
    } catch (error) {
      if (error instanceof Refusal) return context.json({ code: 0, msg: error.message, data: null });
      console.error(context.req.path, error);
      return context.json({ code: 0, msg: '服务开小差了，请稍后再试', data: null }, 500);
    }
  };
  const known = (answer: Answer<[me: Person]>) =>
    handle((asked, me) => {
      if (!me) throw new Refusal('请先登录');
      return answer(asked, me);
    });

  return {
    open: {
      get: (path, answer) => void app.get(path, handle(answer)),
      post: (path, answer) => void app.post(path, handle(answer)),
    },
    signedIn: {
      get: (path, answer) => void app.get(path, known(answer)),
      post: (path, answer) => void app.post(path, known(answer)),
    },
  };
}
