import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import { Home } from '@/ui/kits';
import { FailureNotice } from '@/ui/list/failure-notice';
import { PageState } from '@/ui/page/page-state';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { HomeTournamentCard } from './home-tournament-card';
import type { TournamentListItem } from './records';

export type HomeTournamentSectionProps = {
  items: TournamentListItem[];
  loading: boolean;
  /** Empty for none. */
  error: string;
  onRetry?: () => void;
  onMorePress?: () => void;
  onDetailPress?: (item: TournamentListItem) => void;
  onSignupPress?: (item: TournamentListItem) => void;
  footer?: ReactNode;
};

/** The tournaments of a light page: cards stay while they load again, and under an error. */
export function HomeTournamentSection(props: HomeTournamentSectionProps) {
  const { items, loading, error, onRetry, onMorePress, onDetailPress, onSignupPress, footer } = props;
  const keys = keysOf(items, (item) => item.comp_id);
  const isEmpty = items.length === 0;

  return (
    <View style={homeTournamentStyles.section}>
      <View style={styles.header}>
        <View style={styles.mark} />
        <Text accessibilityRole="header" style={styles.heading}>
          赛事
        </Text>
        <Press accessibilityLabel="查看更多赛事" style={styles.more} onPress={onMorePress}>
          <Text style={styles.moreLabel}>更多</Text>
          <Ionicons name="chevron-forward" size={14} color={HOME_COLORS.secondary} />
        </Press>
      </View>

      {!!error && <FailureNotice text={error} onRetry={onRetry} />}
      {loading && isEmpty && <PageState is="loading" kit={Home} text="赛事加载中" />}
      {!loading && !error && isEmpty && (
        <PageState
          is="empty"
          kit={Home}
          icon="trophy-outline"
          text="暂无热门赛事"
          actionLabel="查看全部赛事"
          onActionPress={onMorePress}
        />
      )}
      <View style={homeTournamentStyles.list}>
        {items.map((item, index) => (
          <HomeTournamentCard
            key={keys[index]}
            item={item}
            onDetailPress={onDetailPress}
            onSignupPress={onSignupPress}
          />
        ))}
      </View>
      {footer}
    </View>
  );
}

/** Also the frame of the tournaments on a venue's page. */
export const homeTournamentStyles = StyleSheet.create({
  section: {
    padding: 10,
    borderWidth: 1,
    borderColor: HOME_COLORS.border,
    borderRadius: 20,
    backgroundColor: 'rgba(255, 255, 255, 0.56)',
  },
  list: { gap: 9 },
});

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', marginBottom: 10, paddingHorizontal: 2 },
  mark: { width: 4, height: 16, marginRight: 8, borderRadius: 2, backgroundColor: HOME_COLORS.primary },
  heading: { ...TEXT.heading, flex: 1, color: HOME_COLORS.text, fontWeight: '800' },
  // As high as a finger, without moving the words.
  more: { flexDirection: 'row', alignItems: 'center', margin: -10, padding: 10 },
  moreLabel: { ...TEXT.small, color: HOME_COLORS.secondary },
});
