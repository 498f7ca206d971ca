// A real service is careless about types. Whatever a screen then shows, it must not throw.
import { expect, test } from '../support.ts';
import { addressesByAccount, openScreens } from './open-screens.ts';

const oddities = [
  'other types, and null for a row',
  'null for a text',
  'null for an innermost record',
  'null for any inner record',
  'null for an innermost list',
  'null for any list',
] as const;

/** Runs in the page, where it costs no round trip for each reply. The envelope stays as it is. */
function spoilReplies(oddity: (typeof oddities)[number]) {
  const isList = Array.isArray;
  const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null && !isList(value);
  const holds = (value: unknown, isKind: (inner: unknown) => boolean): boolean =>
    (isList(value) || isRecord(value)) && Object.values(value).some((inner) => isKind(inner) || holds(inner, isKind));

  const spoilField = {
    'other types, and null for a row': (value) => {
      if (typeof value === 'number') return String(value);
      // Codes and addresses stay, so that a screen takes its usual way.
      return typeof value === 'string' && /\p{Script=Han}/u.test(value) ? 2046 : value;
    },
    'null for a text': (value) => (typeof value === 'string' ? null : value),
    'null for an innermost record': (value) => (isRecord(value) && !holds(value, isRecord) ? null : value),
    'null for any inner record': (value) => (isRecord(value) ? null : value),
    'null for an innermost list': (value) => (isList(value) && !holds(value, isList) ? null : value),
    'null for any list': (value) => (isList(value) ? null : value),
  } satisfies Record<typeof oddity, (value: unknown) => unknown>;

  function spoil(value: unknown): unknown {
    if (isList(value)) return [...(oddity === 'other types, and null for a row' ? [null] : []), ...value.map(spoil)];
    if (!isRecord(value)) return value;
    return Object.fromEntries(Object.entries(value).map(([name, field]) => [name, spoil(spoilField[oddity](field))]));
  }

  const ask = window.fetch;
  window.fetch = async (...request) => {
    const response = await ask(...request);
    if (!response.headers.get('Content-Type')?.includes('json')) return response;
    const reply = await response.json();
    return Response.json({ ...reply, data: spoil(reply.data) }, response);
  };
}

for (const oddity of oddities) {
  test(`no screen throws for ${oddity}`, { tag: '@screens' }, async ({ visit }) => {
    test.slow();
    for (const [as, own] of addressesByAccount) {
      const page = await visit({ as, path: 'about:blank' });
      await page.addInitScript(spoilReplies, oddity);
      expect(await openScreens(page, own)).toEqual([]);
    }
  });
}
