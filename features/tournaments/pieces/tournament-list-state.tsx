import { TournamentState } from '../tournament-state';

type TournamentListStateProps = { loading: boolean; error: string; onRetry?: () => void };

/** What stands in place of the tournaments while there are none to show. */
export function TournamentListState({ loading, error, onRetry }: TournamentListStateProps) {
  if (loading) return <TournamentState icon="clock-outline" title="赛事列表加载中" />;
  if (!error) return <TournamentState icon="inbox-outline" title="暂无赛事" />;
  return <TournamentState icon="alert-circle-outline" title={error} actionLabel="重试" onActionPress={onRetry} />;
}
