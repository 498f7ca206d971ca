import { type Load, failureText, lastFailure, runningStep } from '@/core/loading/loader';
import { TournamentState } from '@/features/tournaments/tournament-state';
import type { MaterialIconName } from '@/ui/icon-names';

type Sign = { icon: MaterialIconName; title: string };

/** What a section shows while its rows load, when there are none, and of a failure without words of its own. */
export type SectionLook = { loading: Sign; empty: Sign; failed: string };

export const REGISTERED_EVENTS: SectionLook = {
  loading: { icon: 'clock-time-four-outline', title: '已报名赛事加载中' },
  empty: { icon: 'file-document-outline', title: '暂无已报名赛事' },
  failed: '我的报名赛事加载失败',
};

const SIZES = {
  panel: { iconSize: 23, style: { minHeight: 112 } },
  list: { iconSize: 24, style: { minHeight: 118 } },
};

type SectionStateProps = {
  load: Load<unknown>;
  look: SectionLook;
  place: keyof typeof SIZES;
  onRetry: () => void;
};

/** A quiet load leaves the rows alone, whatever comes of it, and a further page does until it fails. */
export function showsRows(load: Load<unknown>): boolean {
  const running = runningStep(load);
  const step = running ?? lastFailure(load)?.step;
  return load.is === 'ready' && (!step || step === 'quiet' || running === 'more');
}

/** Stands in place of a section's rows, or where there are none. */
export function SectionState({ load, look, place, onRetry }: SectionStateProps) {
  const isLoading = !showsRows(load) && runningStep(load) !== undefined;
  const error = showsRows(load) ? '' : failureText(load, look.failed);
  const sizes = SIZES[place];
  if (!error) return <TournamentState {...sizes} {...(isLoading ? look.loading : look.empty)} />;
  return (
    <TournamentState {...sizes} icon="alert-circle-outline" title={error} actionLabel="重试" onActionPress={onRetry} />
  );
}
