import { View } from 'react-native';

import { mergeRows } from '@/core/loading/rows';
import { HomeTournamentCard } from '@/features/tournaments/home-tournament-card';
import { homeTournamentStyles } from '@/features/tournaments/home-tournament-section';
import { type TournamentListItem, readListItem } from '@/features/tournaments/records';

import { getNetbarTournaments } from '../api';
import { normalizeNetbarTournament } from './tournament-phase';
import { VenueListPanel } from './venue-list-panel';

export type OpenTournament = (item: TournamentListItem, signup?: boolean) => void;

async function askTournaments(venueId: number) {
  const { items } = await getNetbarTournaments(venueId);
  const tournaments = items.map((item) => normalizeNetbarTournament(readListItem(item)));
  return { items: mergeRows([], tournaments, ({ comp_id }) => comp_id) };
}

type TournamentsProps = { venueId: number; onOpenTournament: OpenTournament };

export function NetbarTournamentsLive({ venueId, onOpenTournament }: TournamentsProps) {
  return (
    <VenueListPanel
      venueId={venueId}
      ask={askTournaments}
      loadingText="正在加载赛事"
      failureText="赛事读取失败"
      empty={{ icon: 'trophy-outline', text: '暂无网吧赛事', hint: '赛事发布后会显示在这里' }}
    >
      {(items) => (
        <View style={[homeTournamentStyles.section, homeTournamentStyles.list]}>
          {items.map((item) => (
            <HomeTournamentCard
              key={item.comp_id}
              item={item}
              onDetailPress={() => onOpenTournament(item)}
              onSignupPress={() => onOpenTournament(item, true)}
            />
          ))}
        </View>
      )}
    </VenueListPanel>
  );
}
