import { ensureSuccess, isObject } from '@/core/api/envelope';
import { asText } from '@/core/api/readers';
import { api } from '@/core/api/request';
import { Refusal } from '@/core/errors';

import type { PolicyPageParams } from './policies';

export type PageContent = { title: string; detail: string };

/** A text that is kept by the service, as HTML; open to everyone. */
export async function getPageContent(page: PolicyPageParams): Promise<PageContent> {
  const data = ensureSuccess(await api.post('/api/index/page', page), '内容加载失败');
  if (!isObject(data) || typeof data.detail !== 'string') throw new Refusal('内容暂不可用，请稍后重试');
  return { title: asText(data.title), detail: data.detail };
}
