import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';

import { HomeTournamentSection, type HomeTournamentSectionProps } from './home-tournament-section';
import { SectionHeader } from './pieces/section-header';
import { TournamentCard } from './pieces/tournament-card';
import { formatTournamentDateTime } from './pieces/tournament-dates';
import { TournamentListState } from './pieces/tournament-list-state';

type TournamentRecommendationSectionProps = Partial<HomeTournamentSectionProps> & {
  appearance?: 'dark' | 'light';
  /** Smaller pictures on the dark pages. */
  compact?: boolean;
};

/** Tournaments that a page recommends. On a dark page loading or an error takes the place of the rows. */
export function TournamentRecommendationSection(props: TournamentRecommendationSectionProps) {
  const { appearance = 'dark', compact = false, items = [], loading = false, error = '', ...rest } = props;
  if (appearance === 'light') {
    return <HomeTournamentSection items={items} loading={loading} error={error} {...rest} />;
  }

  const { footer, onRetry, onMorePress, onDetailPress, onSignupPress } = rest;
  const keys = keysOf(items, (item) => item.comp_id);
  const hasRows = !loading && !error && items.length > 0;
  return (
    <View style={styles.section}>
      <SectionHeader title="热门赛事推荐" onMorePress={onMorePress} />
      {!hasRows && <TournamentListState loading={loading} error={error} onRetry={onRetry} />}
      {hasRows &&
        items.map((item, index) => (
          <TournamentCard
            key={keys[index]}
            item={item}
            compact={compact}
            formatTime={formatTournamentDateTime}
            onDetailPress={onDetailPress}
            onSignupPress={onSignupPress}
          />
        ))}
      {hasRows && footer}
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 10 },
});
