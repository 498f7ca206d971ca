import type { Context, Hono } from 'hono';

import type { People, Person } from '../people/people.ts';
import { withAddresses, withoutAddresses } from './addresses.ts';

/** A "no" with the text that the client shows. */
export class Refusal extends Error {}

/** An answer whose message the client shows. */
export class Said {
  message: string;
  data: unknown;
  constructor(message: string, data: unknown = {}) {
    this.message = message;
    this.data = data;
  }
}

/** What a call brought, in its query or its JSON body: outside input, to be read with `text` and `whole`. */
export type Asked = Record<string, unknown>;

type Answer<Extra extends unknown[]> = (asked: Asked, ...extra: Extra) => unknown;
type Family<Extra extends unknown[]> = {
  get: (path: string, answer: Answer<Extra>) => void;
  post: (path: string, answer: Answer<Extra>) => void;
};

/** How a family of calls is declared: for anyone, or for whoever is signed in. */
export type Calls = {
  open: Family<[me: Person | null]>;
  signedIn: Family<[me: Person]>;
  /** A form with the token and one file. */
  upload: (path: string, answer: (file: File) => unknown) => void;
};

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

const originOf = (context: Context) => new URL(context.req.url).origin;

async function read(context: Context): Promise<Asked> {
  const query = context.req.query();
  try {
    const body: unknown = JSON.parse(withoutAddresses(await context.req.text(), originOf(context)));
    return { ...query, ...(typeof body === 'object' && !Array.isArray(body) ? body : {}) };
  } catch {
    return query;
  }
}

/** What somebody pays or books with a request id is done once, however often it is sent. */
function createOnce() {
  const done = new Map<string, unknown>();
  return async (key: string, work: () => unknown) => {
    if (done.has(key)) return done.get(key);
    const result = Promise.try(work);
    done.set(key, result);
    // A refusal changed nothing: the same request may succeed later.
    result.catch(() => done.delete(key));
    return result;
  };
}

export function createCalls(app: Hono, people: People): Calls {
  const once = createOnce();

  const handle = (work: (context: Context) => Promise<unknown>) => async (context: Context) => {
    const reply = (body: object, status: 200 | 500 = 200) =>
      context.body(withAddresses(JSON.stringify(body), originOf(context)), status, {
        'Content-Type': 'application/json; charset=utf-8',
      });
    try {
      const result = await work(context);
      const { message, data } = result instanceof Said ? result : { message: 'ok', data: result };
      return reply({ code: 1, msg: message, data: data ?? null });
    } catch (error) {
      if (error instanceof Refusal) return reply({ code: 0, msg: error.message, data: null });
      console.error(context.req.path, error);
      return reply({ code: 0, msg: '服务开小差了，请稍后再试', data: null }, 500);
    }
  };

  const whoever = (context: Context) => people.byToken(context.req.header('token') ?? '');
  const known = (me: Person | null): Person => {
    if (!me) throw new Refusal('请先登录');
    return me;
  };

  const forAnyone = (answer: Answer<[me: Person | null]>) =>
    handle(async (context) => answer(await read(context), whoever(context)));

  const forMembers = (answer: Answer<[me: Person]>) =>
    handle(async (context) => {
      const me = known(whoever(context));
      const asked = await read(context);
      const request = context.req.method === 'POST' && text(asked.request_id);
      return request ? once([me.id, context.req.path, request].join(' '), () => answer(asked, me)) : answer(asked, me);
    });

  return {
    open: {
      get: (path, answer) => void app.get(path, forAnyone(answer)),
      post: (path, answer) => void app.post(path, forAnyone(answer)),
    },
    signedIn: {
      get: (path, answer) => void app.get(path, forMembers(answer)),
      post: (path, answer) => void app.post(path, forMembers(answer)),
    },
    upload: (path, answer) =>
      void app.post(
        path,
        handle(async (context) => {
          const { token, file } = await context.req.parseBody().catch((): Asked => ({}));
          known(people.byToken(text(token)));
          if (!(file instanceof File) || file.size === 0) throw new Refusal('请选择要上传的文件');
          return answer(file);
        }),
      ),
  };
}
