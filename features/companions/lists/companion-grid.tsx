import { useMemo } from 'react';

import { type CompanionCardModel, normalizeCompanionUsers } from '../card-model';
import { companionGrid } from '../grid/columns';
import { GridState } from '../grid/grid-state';
import { PagedGrid, type PagedGridProps } from '../grid/paged-grid';
import { CompanionCard } from './companion-card';
import { openCompanionProfile } from './open';
import type { PortraitArtProps } from './portrait-art';

type CompanionGridProps = Omit<PagedGridProps<CompanionCardModel>, 'items' | 'gridOf' | 'renderCell' | 'empty'> &
  Pick<PortraitArtProps, 'placeholderVariant'>;

export function CompanionGrid({ placeholderVariant, ...grid }: CompanionGridProps) {
  const { load, records, reload } = grid.pages;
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
      empty={
        <GridState
          load={load}
          icon="account-search-outline"
          loading="陪玩加载中"
          empty="暂无陪玩"
          failed="陪玩列表加载失败"
          onRetry={reload}
        />
      }
    />
  );
}
