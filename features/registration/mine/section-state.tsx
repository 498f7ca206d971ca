import { TournamentState } from '@/features/tournaments/tournament-state';
import type { MaterialIconName } from '@/ui/icon-names';

type Sign = { icon: MaterialIconName; title: string };

/** What a section shows while its rows load, and when there are none. */
export type SectionLook = { loading: Sign; empty: Sign };

export const REGISTERED_EVENTS: SectionLook = {
  loading: { icon: 'clock-time-four-outline', title: '已报名赛事加载中' },
  empty: { icon: 'file-document-outline', title: '暂无已报名赛事' },
};

const SIZES = {
  panel: { iconSize: 23, style: { minHeight: 112 } },
  list: { iconSize: 24, style: { minHeight: 118 } },
};

type SectionStateProps = {
  look: SectionLook;
  place: keyof typeof SIZES;
  isLoading: boolean;
  error: string;
  onRetry: () => void;
};

/** Stands in place of a section's rows. */
export function SectionState({ look, place, isLoading, error, onRetry }: SectionStateProps) {
  const sizes = SIZES[place];
  if (isLoading || !error) return <TournamentState {...sizes} {...(isLoading ? look.loading : look.empty)} />;
  return (
    <TournamentState {...sizes} icon="alert-circle-outline" title={error} actionLabel="重试" onActionPress={onRetry} />
  );
}
