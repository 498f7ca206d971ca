import type { NetbarPrizeDraft } from '../records';

/** A prize as its owner types it; `probability` is in percent. */
export type NetbarPrizeForm = Omit<NetbarPrizeDraft, 'probability_bp' | 'initial_stock'> & {
  probability: string;
  initialStock: string;
};

export const EMPTY_NETBAR_PRIZE: Readonly<NetbarPrizeForm> = Object.freeze({
  id: 0,
  name: '',
  image: '',
  content: '',
  conditions: '',
  probability: '',
  initialStock: '0',
});

export function netbarPrizeForm(prize: NetbarPrizeDraft): NetbarPrizeForm {
  const { id, name, image, content, conditions, probability_bp } = prize;
  return { id, name, image, content, conditions, probability: String(probability_bp / 100), initialStock: '0' };
}

export const MOST_PRIZES = 50;
const HTTPS_OR_SITE_PATH = /^(https:\/\/|\/(?!\/))\S+$/;
const PERCENT = /^(\d{1,2}(\.\d{1,2})?|100(\.0{1,2})?)$/;

/** The prize, or what is wrong with its form. */
function draftOf(form: Partial<NetbarPrizeForm>): NetbarPrizeDraft | string {
  const { id = 0, probability = '', initialStock = '' } = form;
  const [name = '', image = '', content = '', conditions = ''] = [
    form.name,
    form.image,
    form.content,
    form.conditions,
  ].map((text) => text?.trim());
  if (!name || !image || !content) return '请补齐名称、图片和内容';
  if (!HTTPS_OR_SITE_PATH.test(image)) return '图片须为HTTPS或站内路径';
  if (!PERCENT.test(probability)) return '概率须为0～100%，最多两位小数';

  const prize = { id, name, image, content, conditions, probability_bp: Math.round(Number(probability) * 100) };
  if (id) return prize;
  if (!/^\d+$/.test(initialStock) || !Number.isSafeInteger(Number(initialStock))) return '初始库存须为非负整数';
  return { ...prize, initial_stock: Number(initialStock) };
}

/** The first fault only. What the chances add up to is checked when a version is submitted. */
export function validateNetbarPoolDraft(
  forms: Partial<NetbarPrizeForm>[],
): { prizes: NetbarPrizeDraft[] } | { error: string } {
  if (forms.length < 1 || forms.length > MOST_PRIZES) return { error: '奖品数量须为1～50个' };
  const prizes: NetbarPrizeDraft[] = [];
  for (const [index, form] of forms.entries()) {
    const draft = draftOf(form);
    if (typeof draft === 'string') return { error: `第${index + 1}个奖品${draft}` };
    prizes.push(draft);
  }
  return { prizes };
}
