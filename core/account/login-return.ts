export const DEFAULT_LOGIN_RETURN_URL = '/(tabs)/home';

/** Only for parsing: a path that leaves this origin would leave the app. */
const PLACEHOLDER_ORIGIN = 'https://talvo.invalid';

type Route = { pathname: string; params?: object };

/** Of a repeated parameter the first value counts; what is no text is "". */
export function normalizeRouteParam(value: unknown): string {
  const first: unknown = Array.isArray(value) ? value[0] : value;
  return typeof first === 'string' ? first.trim() : '';
}

/** Who came back here would find the empty form again. */
const isLogin = (path: string) => /^\/login(\/|$)/.test(path);

/**
 * A path inside the app, or "" for anything else. Return paths travel in links, so whoever made the
 * link chose them: also escaped, none may turn into another host.
 */
export function normalizeLoginReturnUrl(value: unknown): string {
  const path = normalizeRouteParam(value);
  if (!path.startsWith('/') || path.startsWith('//') || path.includes('\\')) return '';
  try {
    const url = new URL(path, PLACEHOLDER_ORIGIN);
    const decoded = decodeURIComponent(url.pathname);
    if (url.origin !== PLACEHOLDER_ORIGIN || decoded.startsWith('//') || decoded.includes('\\')) return '';
    if (isLogin(decoded)) return '';
    return url.pathname + url.search + url.hash;
  } catch {
    return '';
  }
}

/** The texts of a route parameter, which may be repeated. */
const textsOf = (value: unknown): string[] =>
  [value].flat(Infinity).flatMap((item) => (item === null || item === undefined ? [] : [String(item)]));

function appendRouteParam(query: URLSearchParams, name: string, value: unknown) {
  for (const text of textsOf(value)) query.append(name, text);
}

/** The return path of a route: its parameters fill the segments in brackets, the others are the query. */
export function buildLoginReturnUrl(target: string | Route): string {
  if (typeof target === 'string') return normalizeLoginReturnUrl(target);
  const left = new Map(Object.entries(target.params ?? {}));
  const path = target.pathname.replace(/\[(\w+)\]/g, (_, name: string) => {
    const [text = ''] = textsOf(left.get(name));
    left.delete(name);
    return encodeURIComponent(text);
  });
  const query = new URLSearchParams();
  for (const [name, value] of left) appendRouteParam(query, name, value);
  const base = normalizeLoginReturnUrl(path);
  return base && `${query}` ? `${base}?${query}` : base;
}

export function buildLoginRoute(returnUrl: unknown) {
  const path = normalizeLoginReturnUrl(returnUrl);
  return path ? { pathname: '/login' as const, params: { returnUrl: path } } : ('/login' as const);
}

export const resolveLoginSuccessRoute = (returnUrl: unknown) =>
  normalizeLoginReturnUrl(returnUrl) || DEFAULT_LOGIN_RETURN_URL;
