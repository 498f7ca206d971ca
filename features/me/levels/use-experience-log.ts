import { useEffect } from 'react';

import { requireSessionToken } from '@/core/account/session';
import { asNumber, asText, recordOf } from '@/core/api/readers';
import { type Loader, lastFailure, runningStep } from '@/core/loading/loader';
import { type Paged, appendPage, readPaged } from '@/core/loading/paging';
import { useLoader } from '@/core/loading/use-loader';
import { getMineExperienceLog } from '@/core/profile/mine';
import { showGlobalLoginPrompt } from '@/shell/access/login-prompt';
import { isLoginRequiredError } from '@/shell/access/login-required';

import { USER_LEVEL_EXPERIENCE_PAGE_SIZE } from './levels';

const readEntry = recordOf({
  id: asText,
  event_name: (value) => asText(value) || '经验奖励',
  exp: (value) => Math.max(0, asNumber(value)),
  created_at: asText,
  created_at_text: asText,
});
export type ExperienceEntry = ReturnType<typeof readEntry>;

type Log = Paged<ExperienceEntry>;
const EMPTY: Log = { rows: [], page: 1, lastPage: 1, total: null };

async function readPage(page: number): Promise<Log> {
  const token = await requireSessionToken();
  const reply = await getMineExperienceLog({ page, pageSize: USER_LEVEL_EXPERIENCE_PAGE_SIZE, token });
  return readPaged({ ...reply, list: reply.data }, page, readEntry);
}

/** One load at a time: what is asked for meanwhile is dropped. */
async function loadLog(loader: Loader<Log>, step: 'first' | 'refresh' | 'more', page = 1) {
  if (loader.busy) return;
  const ask = () => readPage(page);
  await (step === 'more' ? loader.more(ask, appendPage) : loader.load(step, ask));

  const failure = lastFailure(loader.get());
  if (!failure) return;
  if (isLoginRequiredError(failure.error)) showGlobalLoginPrompt('/me/experience-log');
  else if (step !== 'more') loader.change(() => EMPTY);
}

export function useExperienceLog() {
  const [load, loader] = useLoader<Log>();
  useEffect(() => void loadLog(loader, 'first'), [loader]);

  const log = load.is === 'ready' ? load.data : EMPTY;
  const failure = lastFailure(load);
  return {
    log,
    running: runningStep(load),
    /** A missing login is told by the prompt alone. */
    failure: failure && !isLoginRequiredError(failure.error) ? failure : undefined,
    reload: () => void loadLog(loader, 'first'),
    refresh: () => void loadLog(loader, 'refresh'),
    loadMore: () => void loadLog(loader, 'more', log.page + 1),
  };
}
