/*
 * Folds flat region rows into a tree of provinces, cities and districts, and offers such a tree
 * for choice in columns. The picker keeps no selection: `value` comes in from the caller and each
 * choice goes out through `onChange`. The empty region serves both as the picker's default and as
 * the filter that matches everything.
 */
import type { StyleProp, ViewStyle } from 'react-native';

import {
  type AdministrativeAddress,
  type AdministrativeProvince,
  type AdministrativeRegion,
  EMPTY_ADMINISTRATIVE_REGION,
  formatAdministrativeRegion,
} from '@/core/api/regions';
import { RegionColumns } from '@/ui/controls/region-columns';
import { HOME_COLORS } from '@/ui/tokens';

export type NetbarRegionTree = AdministrativeProvince[];

/** As a filter, all regions. */
export const EMPTY_NETBAR_REGION = EMPTY_ADMINISTRATIVE_REGION;

export const formatNetbarRegion = (selection: AdministrativeAddress) => formatAdministrativeRegion(selection, ' / ');

/**
 * Returns the entry that is in the list, not always the one passed in. Callers rely on this to add
 * children to the stored node; for a known code the new entry, with its name and empty child list,
 * is dropped.
 */
function findOrAdd<T extends { code: string }>(entries: T[], entry: T): T {
  const known = entries.find(({ code }) => code === entry.code);
  if (!known) entries.push(entry);
  return known ?? entry;
}

/** Folds the flat rows of the regions that have venues; all keep the order in which they first came. */
export function buildNetbarRegionTree(rows: readonly (AdministrativeRegion | null)[] = []): NetbarRegionTree {
  const provinces: NetbarRegionTree = [];
  for (const row of rows) {
    // Checked before anything is added, so a row with a province but no city can't leave a
    // province without cities.
    if (!row?.province_code || !row.city_code) continue;
    const { cities } = findOrAdd(provinces, { code: row.province_code, name: row.province_name, cities: [] });
    const { districts } = findOrAdd(cities, { code: row.city_code, name: row.city_name, districts: [] });
    // A row without a district still counts: its city stays, with an empty district list if no
    // other row fills it.
    if (row.district_code) findOrAdd(districts, { code: row.district_code, name: row.district_name });
  }
  return provinces;
}

type NetbarRegionOptionsProps = {
  regions?: readonly AdministrativeProvince[];
  value?: AdministrativeRegion;
  onChange: (selection: AdministrativeRegion) => void;
  /** For a filter, which may leave a level open. */
  allowAll?: boolean;
  style?: StyleProp<ViewStyle>;
};

const HINTS = { noProvinces: '暂无已开通地区', chooseProvince: '请先选择省份', chooseCity: '请先选择城市' };
const CATCH_ALL = { everywhere: '全部地区', whole: '全部' };
const HEIGHT = 260;

export function NetbarRegionOptions(props: NetbarRegionOptionsProps) {
  // Without `allowAll` the columns get no catch-all entries, so a form can't pick "all" by way of
  // them.
  const { regions = [], value = EMPTY_NETBAR_REGION, onChange, allowAll = false, style } = props;
  return (
    <RegionColumns
      regions={regions}
      value={value}
      hints={HINTS}
      catchAll={allowAll ? CATCH_ALL : undefined}
      color={HOME_COLORS.primary}
      style={[{ height: HEIGHT }, style]}
      onChange={onChange}
    />
  );
}
