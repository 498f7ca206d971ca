import { announceRefusedToken } from '@/core/account/account-change';

import { ApiError } from './api-error';
import { isObject, isSuccessPayload, parseJson, usableMessage } from './envelope';
import { getApiBaseUrl } from './environment';
import { isLoginRequiredError, serviceError } from './service-error';

export type RequestOptions = {
  method?: string;
  /** Null and undefined are left out; "", 0 and false are sent. */
  query?: Record<string, unknown>;
  /** Objects travel as JSON; any other value as its text. */
  body?: unknown;
  /** Applied last, so they win over the headers set here. */
  headers?: Record<string, string>;
  token?: string;
  /** For the whole exchange, the body of the reply included. */
  timeoutMs?: number;
  signal?: AbortSignal;
  credentials?: RequestCredentials;
};

const DEFAULT_TIMEOUT_MS = 15_000;

function buildUrl(path: string, query: RequestOptions['query']): string {
  const url = new URL(getApiBaseUrl() + (path.startsWith('/') ? path : `/${path}`));
  for (const [name, value] of Object.entries(query ?? {})) {
    if (value !== null && value !== undefined) url.searchParams.set(name, String(value));
  }
  return url.toString();
}

function buildHeaders({ body, token, headers }: RequestOptions): Headers {
  const all = new Headers({ Accept: 'application/json' });
  if (isObject(body)) all.set('Content-Type', 'application/json');
  if (token) all.set('token', token);
  for (const [name, value] of Object.entries(headers ?? {})) all.set(name, value);
  return all;
}

function buildBody(body: unknown): BodyInit | undefined {
  if (body === null || body === undefined) return undefined;
  // Bytes, so that the platform adds no Content-Type of its own to a text.
  return isObject(body) ? JSON.stringify(body) : (new TextEncoder().encode(String(body)) as BodyInit);
}

function parseResponse(text: string, contentType: string): unknown {
  const reply = parseJson(text);
  if (reply !== undefined) return reply;
  return contentType.includes('application/json') ? null : text;
}

function readResponseError(reply: unknown, status: number): string {
  const { data, msg, message } = isObject(reply) ? reply : {};
  const inner = isObject(data) ? data.msg : undefined;
  return usableMessage(inner) || usableMessage(msg) || usableMessage(message) || `请求失败，状态码 ${status}`;
}

/** Resolves with the parsed reply of any status 200 to 299; every failure is an ApiError. */
export async function request(path: string, options: RequestOptions = {}): Promise<unknown> {
  const { method = 'GET', timeoutMs = DEFAULT_TIMEOUT_MS, signal, credentials } = options;
  const controller = new AbortController();
  const abort = () => controller.abort();
  const timer = setTimeout(abort, timeoutMs);
  if (signal?.aborted) abort();
  signal?.addEventListener('abort', abort);

  try {
    const response = await fetch(buildUrl(path, options.query), {
      method,
      headers: buildHeaders(options),
      body: buildBody(options.body),
      signal: controller.signal,
      ...(credentials && { credentials }),
    });
    const text = await response.text().catch((error: unknown) => {
      // Half a good answer is no answer; of a refusal the status says enough.
      if (response.ok) throw error;
      return '';
    });
    const reply = parseResponse(text, response.headers.get('Content-Type') ?? '');
    const refusal = readResponseError(reply, response.status);
    if (options.token && !isSuccessPayload(reply) && isLoginRequiredError(refusal)) announceRefusedToken(options.token);
    if (!response.ok) throw serviceError(refusal);
    return reply;
  } catch (error) {
    if (error instanceof ApiError) throw error;
    // The names of abort errors differ from platform to platform, the signal does not.
    throw new ApiError(controller.signal.aborted ? '请求超时' : '网络请求失败');
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
}

type Without<K extends keyof RequestOptions> = Omit<RequestOptions, K>;

export const api = {
  get: (path: string, options?: Without<'method'>) => request(path, { ...options, method: 'GET' }),
  post: (path: string, body?: unknown, options?: Without<'method' | 'body'>) =>
    request(path, { ...options, method: 'POST', body }),
  put: (path: string, body?: unknown, options?: Without<'method' | 'body'>) =>
    request(path, { ...options, method: 'PUT', body }),
  patch: (path: string, body?: unknown, options?: Without<'method' | 'body'>) =>
    request(path, { ...options, method: 'PATCH', body }),
  del: (path: string, options?: Without<'method'>) => request(path, { ...options, method: 'DELETE' }),
};
