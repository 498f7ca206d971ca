/*
 * Lets the user choose a region inside a bottom drawer. A tap in the columns goes straight to the
 * caller through onChange, and the new choice comes back as value, so the drawer holds no draft of
 * its own. The confirm button therefore has nothing to send and just closes the drawer.
 */
import { StyleSheet } from 'react-native';

import { type AdministrativeProvince, type AdministrativeRegion, findAdministrativeRegion } from '@/core/api/regions';
import { RegionColumns } from '@/ui/controls/region-columns';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';

import { Team } from '../kit';

const HINTS = { chooseProvince: '请先选择省', chooseCity: '请先选择市' };

type RegionPickerProps = {
  visible: boolean;
  regions: AdministrativeProvince[];
  /** Why there are no regions: the sheet covers what the page says of it. */
  emptyHint: string;
  value: AdministrativeRegion;
  /** At every tap: however the sheet is closed, the choice stays. */
  onChange: (region: AdministrativeRegion) => void;
  onClose: () => void;
};

export function RegionPicker({ visible, emptyHint, onClose, ...columns }: RegionPickerProps) {
  // Confirming needs a value that the lookup finds among the given regions, so a half-made choice
  // leaves the button disabled.
  const isComplete = !!findAdministrativeRegion(columns.regions, columns.value);
  return (
    <AppBottomDrawer
      variant="light"
      title="选择所在地区"
      closeAccessibilityLabel="关闭地区选择"
      maxHeight="78%"
      visible={visible}
      onClose={onClose}
    >
      <RegionColumns {...columns} hints={{ ...HINTS, noProvinces: emptyHint }} style={styles.columns} />
      <Team.Button label="确认地区" disabled={!isComplete} onPress={onClose} />
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  columns: { height: 340, flexShrink: 1 },
});
