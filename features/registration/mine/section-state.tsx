import { TournamentState } from '@/features/tournaments/tournament-state';

type Icon = Parameters<typeof TournamentState>[0]['icon'];

/** What a section calls its rows, and its signs while they load and when there are none. */
export type SectionLook = { name: string; loadingIcon: Icon; emptyIcon: Icon };

export const REGISTERED_EVENTS: SectionLook = {
  name: '已报名赛事',
  loadingIcon: 'clock-time-four-outline',
  emptyIcon: 'file-document-outline',
};

type SectionStateProps = {
  look: SectionLook;
  isLoading: boolean;
  error: string;
  minHeight?: number;
  onRetry: () => void;
};

/** Stands in place of a section's rows. */
export function SectionState({ look, isLoading, error, minHeight = 112, onRetry }: SectionStateProps) {
  const style = { minHeight };
  if (isLoading) return <TournamentState style={style} icon={look.loadingIcon} title={`${look.name}加载中`} />;
  if (!error) return <TournamentState style={style} icon={look.emptyIcon} title={`暂无${look.name}`} />;
  return (
    <TournamentState
      style={style}
      icon="alert-circle-outline"
      title={error}
      actionLabel="重试"
      onActionPress={onRetry}
    />
  );
}
