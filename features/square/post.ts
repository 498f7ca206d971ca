import { callAsAccount } from '@/core/account/work';
import { Refusal } from '@/core/errors';

import { getSquareGoodsDetail } from './api';
import { squareChanges } from './changes';
import type { SquareGoods } from './records';

export const POST_FAILED = '动态详情加载失败';

export class PostDeleted extends Refusal {
  constructor() {
    super('帖子已删除');
  }
}

/** The post as it is now. One that is gone leaves every list. */
export async function askPost(id: string, signal?: AbortSignal): Promise<SquareGoods> {
  const { data } = await callAsAccount((token) => getSquareGoodsDetail({ id, signal, token }));
  if (data) return data;
  squareChanges.emit('gone', { id });
  throw new PostDeleted();
}

/** Tells the other screens what a fresh record knows better than their copies; what it lacks they keep. */
export function tellPost(id: string, post: SquareGoods): void {
  const { is_like, viewUser, is_buy, quan_buy, likes, comments, views } = post;
  const fields: Partial<SquareGoods> = { is_like, viewUser, is_buy, quan_buy, likes, comments, views };
  const known = Object.entries(fields).filter(([, value]) => value !== undefined && !Number.isNaN(value));
  squareChanges.emit('changed', { id, fields: Object.fromEntries(known) });
}
