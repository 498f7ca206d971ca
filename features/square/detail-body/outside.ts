// What of a post leaves the app: to the share sheet, a browser, the clipboard.
import { Linking } from 'react-native';

import { readText } from '@/core/api/envelope';
import { copyText } from '@/core/platform/clipboard';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { openShareSheet } from '@/ui/overlay/share-sheet';
import { showAppToast } from '@/ui/overlay/toast';

import type { SquareGoods } from '../records';
import { normalizeExternalUrl } from '../rules';

export async function sharePost({ share_title: title, share_sub, share_url: url }: SquareGoods): Promise<void> {
  if (!url) return showAppToast({ type: 'info', message: '暂无可分享内容' });
  try {
    await openShareSheet({ title, message: [title, share_sub, url].filter(Boolean).join('\n'), url });
  } catch (error) {
    toastFailure(error, '分享失败');
  }
}

export async function openSquareExternalUrl(value: string): Promise<void> {
  const url = normalizeExternalUrl(value);
  if (!url) return showAppToast({ type: 'error', message: '链接地址无效' });
  try {
    if (!(await Linking.canOpenURL(url))) throw new Error('Nothing opens this address');
    await Linking.openURL(url);
  } catch {
    showAppToast({ type: 'error', message: '无法打开该链接' });
  }
}

/** Untrimmed: a password may begin with a space. */
export async function copySquareDetailValue(value: string): Promise<void> {
  if (!readText(value)) return;
  showAppToast((await copyText(value)) ? { message: '已复制' } : { type: 'error', message: '复制失败' });
}
