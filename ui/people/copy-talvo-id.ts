import { copyText } from '@/core/platform/clipboard';

import { showAppToast } from '../overlay/toast';

export async function copyTalvoId(text: string): Promise<void> {
  const number = text.trim();
  if (!number) return;
  if (await copyText(number)) showAppToast({ type: 'success', message: 'Talvo号已复制' });
  else showAppToast({ type: 'error', message: 'Talvo号复制失败，请稍后重试' });
}
