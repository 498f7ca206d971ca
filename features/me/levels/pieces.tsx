import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { PAGE_MAX_CONTENT_WIDTH } from '@/ui/page/page-metrics';
import { TEXT } from '@/ui/text-sizes';

import { darkStyles } from '../kit/dark-look';

export const PLATE_SIZE = 40;

export const IconPlate = ({ icon }: { icon: MaterialIconName }) => (
  <View style={[darkStyles.centred, styles.plate]}>
    <MaterialCommunityIcons name={icon} size={21} color={Dark.skin.onSoft} />
  </View>
);

/** What the log and the rules draw alike. */
export const levelStyles = StyleSheet.create({
  column: { width: '100%', maxWidth: PAGE_MAX_CONTENT_WIDTH, alignSelf: 'center' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 14 },
  texts: { flex: 1, minWidth: 0, gap: 3 },
  note: { ...TEXT.small, color: Dark.skin.muted },
});

const styles = StyleSheet.create({
  plate: { width: PLATE_SIZE, height: PLATE_SIZE, borderRadius: PLATE_SIZE / 2, backgroundColor: Dark.skin.soft },
});
