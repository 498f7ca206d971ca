import { useMemo } from 'react';

import { type CompanionCardModel, normalizeCompanionUsers } from '../card-model';
import { CompanionCard } from '../companion-card';
import { companionGrid } from '../grid';
import { openCompanionProfile } from '../open';
import { PagedGrid, type PagedGridProps } from '../paged-grid';
import type { PortraitArtProps } from '../portrait-art';
import { EmptyBox } from './empty-box';

type CompanionGridProps = Omit<PagedGridProps<CompanionCardModel>, 'items' | 'gridOf' | 'renderCell' | 'empty'> &
  Pick<PortraitArtProps, 'placeholderVariant'>;

export function CompanionGrid({ placeholderVariant, ...grid }: CompanionGridProps) {
  const { records, isLoading } = grid.pages;
  const cards = useMemo(() => normalizeCompanionUsers(records), [records]);
  return (
    <PagedGrid
      {...grid}
      items={cards}
      gridOf={companionGrid}
      renderCell={(item, width) => (
        <CompanionCard
          item={item}
          cardWidth={width}
          placeholderVariant={placeholderVariant}
          onPress={openCompanionProfile}
        />
      )}
      empty={<EmptyBox icon="account-search-outline" text={isLoading ? '陪玩加载中' : '暂无陪玩'} />}
    />
  );
}
