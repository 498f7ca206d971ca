/*
 * Uploads a licence or a letter, and reads a stored one back as a Blob, by calling fetch directly.
 * Both ways run inside one wrapper that gets the token, sets the time limit and gives foreign
 * errors a readable text. An upload is checked before it is sent and its reply is checked after; a
 * read is judged by its content type.
 */
import { ApiError } from '@/core/api/api-error';
import { parseJson } from '@/core/api/envelope';
import { getApiBaseUrl } from '@/core/api/environment';
import { asRecord, firstText } from '@/core/api/readers';
import { serviceError } from '@/core/api/service-error';
import type { UploadSource } from '@/core/api/upload-source';
import { createFetchPart } from '@/core/platform/upload-part';
import { NETBAR_API_ROOT, callNetbar, readNetbarResult } from '@/features/home-netbar/request';

/** The business licence, and the signed letter of the person in charge. Only their applicant may see them. */
type NetbarMaterialKind = 'license' | 'authorization';
export type NetbarMaterial = { id: number | string; kind: NetbarMaterialKind };

const KINDS = ['license', 'authorization'];
/**
 * This is 10,485,760 bytes, and a file of just that size still passes.
 */
const LARGEST_BYTES = 10 * 1024 * 1024;
const UPLOAD_TYPES = ['image/jpeg', 'image/png'];
const READABLE_TYPES = [...UPLOAD_TYPES, 'application/pdf'];
const TIME_LIMIT_MS = 45_000;

const addressOf = (path: string) => `${getApiBaseUrl()}${NETBAR_API_ROOT}/${path}`;
const messageOf = (reply: unknown) => firstText(asRecord(reply)?.msg);

/** Files don't go through the request layer, but they fail in its words. */
const callInTime = <T>(exchange: (token: string, signal: AbortSignal) => Promise<T>): Promise<T> =>
  callNetbar(async (token) => {
    // The limit starts once the token is there, and covers the reading of the body too where the
    // exchange awaits it.
    const limit = new AbortController();
    const timer = setTimeout(() => limit.abort(), TIME_LIMIT_MS);
    try {
      return await exchange(token, limit.signal);
    } catch (error) {
      // An ApiError keeps its own text. Anything else, such as the TypeError of a lost connection,
      // gets a general one, chosen by whether the limit has run out.
      if (error instanceof ApiError) throw error;
      throw new ApiError(limit.signal.aborted ? '请求超时' : '网络请求失败');
    } finally {
      clearTimeout(timer);
    }
  });

type PrivateFile = { url: string; token: string; asset: UploadSource; kind: NetbarMaterialKind; signal: AbortSignal };

async function uploadNetbarPrivateFile({ url, token, asset, kind, signal }: PrivateFile) {
  const body = new FormData();
  body.append('kind', kind);
  body.append('file', await createFetchPart(asset));
  // No Content-Type is set, since fetch has to write it with the boundary that parts the form's
  // fields.
  return fetch(url, { method: 'POST', headers: { token }, body, signal });
}

/** A size or type that the picker doesn't tell is left to the service. */
export async function uploadNetbarMaterial(
  asset: (UploadSource & { size?: number }) | undefined,
  kind: NetbarMaterialKind,
): Promise<NetbarMaterial> {
  if (!KINDS.includes(kind)) throw new ApiError('材料类型不正确');
  if (!asset?.uri) throw new ApiError('请选择资质材料');
  if ((asset.size ?? 0) > LARGEST_BYTES) throw new ApiError('材料不能超过10MB');
  if (asset.type && !UPLOAD_TYPES.includes(asset.type)) throw new ApiError('请选择JPEG或PNG图片');

  const reply = await callInTime(async (token, signal) => {
    const response = await uploadNetbarPrivateFile({ url: addressOf('upload'), token, asset, kind, signal });
    // The body is read before the status is judged, so that a refusal can be told in the service's
    // own words. An HTML page fails even with status 200.
    const body = asRecord(parseJson(await response.text()));
    if (!response.ok || !body) throw serviceError(messageOf(body) || '材料上传失败');
    return body;
  });

  const { id, kind: storedKind } = asRecord(readNetbarResult(reply)) ?? {};
  const isId = typeof id === 'number' || typeof id === 'string';
  // An id of 0 or an empty one counts as none, and the stored kind must be the one that was sent.
  if (!isId || !id || storedKind !== kind) throw new ApiError('材料上传结果不完整，请重试');
  return { id, kind };
}

/** The picture or PDF itself. Where the service answers in JSON it refuses, whatever the status. */
export const readNetbarMaterial = (id: number | string): Promise<Blob> =>
  callInTime(async (token, signal) => {
    const response = await fetch(addressOf(`material?id=${encodeURIComponent(id)}`), { headers: { token }, signal });
    // Only what stands before the semicolon counts: 'application/json; charset=utf-8' is taken as
    // 'application/json'.
    const type = firstText(response.headers.get('Content-Type')?.split(';')[0]);
    if (type === 'application/json')
      throw serviceError(messageOf(parseJson(await response.text())) || '无法查看此材料');
    if (!response.ok || !READABLE_TYPES.includes(type)) throw new ApiError('材料读取失败');
    return response.blob();
  });
