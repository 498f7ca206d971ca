import { Platform, Share } from 'react-native';

import { pageAddress } from '@/core/platform/browser-page';
import { warn } from '@/shell/warn';

import type { ProjectRecord } from './project-record';

const CLOSED = 'User did not share';

export async function shareProject(record?: ProjectRecord): Promise<void> {
  const title = `${record?.competition.name || '赛事'} · ${record?.project.category_name || '比赛项目'}`;
  const message = Platform.OS === 'web' ? `${title}\n${pageAddress()}` : title;
  try {
    await Share.share({ title, message });
  } catch (error) {
    if (!(error instanceof Error && error.message === CLOSED)) warn('项目详情分享失败')(error);
  }
}
