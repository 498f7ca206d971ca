import { MIMEType } from 'node:util';

import type { Context, Hono } from 'hono';

import { withAddresses, withoutAddresses } from './addresses.ts';

/** A "no" with the text that the client shows, and a code where the client tells one "no" from another. */
export class Refusal extends Error {
  code: number | string;
  constructor(message: string, code: number | string = 0) {
    super(message);
    this.code = code;
  }
}

/** An answer whose message the client shows or reads. */
export class Said {
  message: string | number;
  data: unknown;
  constructor(message: string | number, data: unknown = {}) {
    this.message = message;
    this.data = data;
  }
}

/** What a call brought in its path, query, JSON body or form: outside input, to be read with `text` and `whole`. */
export type Asked = Record<string, unknown>;

/** Who stands behind a token; the frame knows no more of people. */
export type Accounts<Me> = { byToken: (token: string) => Me | null };

/**
 * Returns the reply's `data`, a `Said`, or a `Response` for what is no JSON (a file, a page, a redirect).
 * `origin` is the address that the caller reached the service by.
 */
type Answer<Me> = (asked: Asked, me: Me, origin: string) => unknown;
type Methods<Me> = Record<'get' | 'post', (path: string, answer: Answer<Me>) => void>;

type Manners = {
  /** The `code` of a success. */
  success?: 1 | 200;
  /** The calls see a repeated `request_id` themselves; otherwise a signed-in POST gets its first answer again. */
  handlesRepeats?: boolean;
};

/** How calls are declared: for anyone, or for whoever is signed in. */
export type CallsFor<Me> = {
  open: Methods<Me | null>;
  signedIn: Methods<Me>;
  /** A form with the token and one file. */
  upload: (path: string, answer: (file: File) => unknown) => void;
  /** The same, for a family of calls that answers in its own way. */
  family: (manners: Manners) => CallsFor<Me>;
};

/** A letter with a hundred thousand accents stops whoever is to see it, and nothing that a client sends is so long. */
const LONGEST_TEXT = 10_000;

export function text(value: unknown): string {
  const read = typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
  if (read.length > LONGEST_TEXT) throw new Refusal('内容过长');
  return read;
}

export const whole = (value: unknown, otherwise = 0): number => {
  const number = Number(text(value) || otherwise);
  return Number.isSafeInteger(number) ? number : otherwise;
};

const LONGEST_ADDRESS = 500;
/** Of no page, so that "https:/a" leads away from it too. */
const HERE = 'ws://here';

/**
 * Of a file that its sender's readers will see. It comes with every mention of a person or a post, so a long one would
 * slow whoever reads them; and a drawing from elsewhere, which may repeat itself a million times, would stop them.
 */
export function fileAddress(value: unknown): string {
  const address = text(value);
  if (address.length > LONGEST_ADDRESS) throw new Refusal('文件地址过长');
  // Read as browsers do: they pass over control characters, and take "\\" for "//".
  if (URL.parse(address, HERE)?.origin !== HERE) throw new Refusal('不能使用其他网站的文件，请直接上传');
  return address;
}

/** Of several files, which clients send with commas between them. */
export const fileAddresses = (value: unknown) => text(value).split(',').filter(Boolean).map(fileAddress);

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

const MOST_FIELDS = 10;
const LONGEST_HEAD = 4096;
/** As the standard has it. The body is searched for it, which takes the longer the more letters it has. */
const LONGEST_BOUNDARY = 70;
const typeOf = (context: Context) => context.req.header('content-type') ?? '';

export const isForm = (context: Context) => typeOf(context).startsWith('multipart/form-data');

/** A million fields, or a name of a million letters, take so long to read that nobody else is answered meanwhile. */
async function readForm(context: Context): Promise<Asked> {
  const boundary = new MIMEType(typeOf(context)).params.get('boundary');
  if (!boundary || boundary.length > LONGEST_BOUNDARY) return {};
  const body = Buffer.from(await context.req.arrayBuffer());
  let at = 0;
  for (let fields = 0; fields <= MOST_FIELDS; fields += 1) {
    at = body.indexOf(`--${boundary}`, at) + 1;
    if (!at) return context.req.parseBody();
    const rest = body.subarray(at);
    if (rest.length > LONGEST_HEAD && !rest.subarray(0, LONGEST_HEAD).includes('\r\n\r\n')) return {};
  }
  return {};
}

async function readBody(context: Context): Promise<Asked> {
  try {
    if (isForm(context)) return await readForm(context);
    const body: unknown = JSON.parse(withoutAddresses(await context.req.text(), originOf(context)));
    return typeof body === 'object' && !Array.isArray(body) ? { ...body } : {};
  } catch {
    return {};
  }
}

const read = async (context: Context): Promise<Asked> => ({
  ...context.req.query(),
  ...(await readBody(context)),
  ...context.req.param(),
});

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

export function createCalls<Me extends { id: number }>(
  app: Hono,
  accounts: Accounts<Me>,
  { success = 1, handlesRepeats = false }: Manners = {},
): CallsFor<Me> {
  const once = createOnce();

  const handle = (work: (context: Context) => Promise<unknown>) => async (context: Context) => {
    const reply = (body: object, status: 200 | 500 = 200) =>
      context.body(withAddresses(JSON.stringify(body), originOf(context)), status, {
        'Content-Type': 'application/json; charset=utf-8',
      });
    try {
      const result = await work(context);
      if (result instanceof Response) return result;
      const { message, data } = result instanceof Said ? result : { message: 'ok', data: result };
      return reply({ code: success, msg: message, data: data ?? null });
    } catch (error) {
      if (error instanceof Refusal) return reply({ code: error.code, msg: error.message, data: null });
      console.error(context.req.path, error);
      return reply({ code: 0, msg: '服务开小差了，请稍后再试', data: null }, 500);
    }
  };

  const whoever = (context: Context) => accounts.byToken(context.req.header('token') ?? '');
  const known = (me: Me | null): Me => {
    if (!me) throw new Refusal('请先登录');
    return me;
  };

  const forAnyone = (answer: Answer<Me | null>) =>
    handle(async (context) => answer(await read(context), whoever(context), originOf(context)));

  const forMembers = (answer: Answer<Me>) =>
    handle(async (context) => {
      // A stranger's body is not worth reading.
      known(whoever(context));
      const asked = await read(context);
      // The account may have gone while its request was still coming in.
      const me = known(whoever(context));
      const work = () => answer(asked, me, originOf(context));
      const request = !handlesRepeats && context.req.method === 'POST' && text(asked.request_id);
      return request ? once([me.id, context.req.path, request].join(' '), work) : work();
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
          const { token, file } = await readBody(context);
          known(accounts.byToken(text(token)));
          if (!(file instanceof File) || file.size === 0) throw new Refusal('请选择要上传的文件');
          return answer(file);
        }),
      ),
    family: (manners) => createCalls(app, accounts, manners),
  };
}
