/*
 * Lets the user choose a region in a bottom drawer, from the tree of regions it is given. The
 * choice waits here as pending state and is shown above the options, while the parent holds the
 * confirmed one. Confirming only reports the choice; the parent closes the drawer through
 * `visible`.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { AdministrativeRegion } from '@/core/api/regions';
import { Home } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { EMPTY_NETBAR_REGION, NetbarRegionOptions, type NetbarRegionTree, formatNetbarRegion } from '../regions';

type NetbarRegionPickerProps = {
  visible: boolean;
  regions: NetbarRegionTree;
  value?: AdministrativeRegion;
  onClose: () => void;
  onConfirm: (selection: AdministrativeRegion) => void;
};

/** The sheet of the region filter. A choice counts once it is confirmed; every opening starts from `value`. */
export function NetbarRegionPicker(props: NetbarRegionPickerProps) {
  // The stand-by value has to be one shared object: `value` is compared by identity below, and a
  // new object in each render would set state without end.
  const { visible, regions, value = EMPTY_NETBAR_REGION, onClose, onConfirm } = props;
  const { bottom } = useSafeAreaInsets();
  // Beside the selection it keeps the props that the selection started from.
  const [pending, setPending] = useState({ visible, value, selection: value });
  // Set while rendering, so React renders again before the drawer shows an earlier choice. Closing
  // is a change too: a region picked but not confirmed is gone by the next opening.
  if (pending.visible !== visible || pending.value !== value) setPending({ visible, value, selection: value });

  return (
    <AppBottomDrawer
      visible={visible}
      variant="light"
      title="选择地区"
      subtitle="仅显示已有营业网吧的地区"
      maxHeight="90%"
      closeAccessibilityLabel="关闭地区筛选"
      closeButtonStyle={styles.close}
      contentStyle={[styles.sheet, { paddingBottom: Math.max(bottom, 16) }]}
      onClose={onClose}
    >
      <Text numberOfLines={2} style={styles.selection}>
        {formatNetbarRegion(pending.selection) || '全部地区'}
      </Text>
      <NetbarRegionOptions
        allowAll
        regions={regions}
        value={pending.selection}
        style={styles.options}
        onChange={(selection) => setPending({ ...pending, selection })}
      />
      <Home.Button label="确认筛选" style={styles.confirm} onPress={() => onConfirm(pending.selection)} />
    </AppBottomDrawer>
  );
}

const styles = StyleSheet.create({
  sheet: { width: '100%', maxWidth: 840, alignSelf: 'center' },
  close: { width: 44, height: 44, borderRadius: 22 },
  selection: { ...TEXT.label, marginTop: 4, color: HOME_COLORS.primary, fontWeight: '700' },
  // In a low window the columns give way, not the button.
  options: { flexShrink: 1 },
  confirm: { marginTop: 4 },
});
