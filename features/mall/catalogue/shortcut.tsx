import type { Href } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import type { IoniconName } from '@/ui/icon-names';
import { APP_BACK_BUTTON_SIZE } from '@/ui/page/back-button';
import { openRoute } from '@/ui/page/open-route';

import { MallHeaderButton } from '../kit/page';
import { MALL_COLORS } from '../kit/tokens';

/** A glyph in a circle that opens another page of the mall. */
export function Shortcut({ icon, label, to }: { icon: IoniconName; label: string; to: Href }) {
  return (
    <View style={styles.circle}>
      <MallHeaderButton icon={icon} label={label} onPress={() => openRoute(to)} />
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    width: APP_BACK_BUTTON_SIZE,
    height: APP_BACK_BUTTON_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: MALL_COLORS.line,
    borderRadius: APP_BACK_BUTTON_SIZE / 2,
    backgroundColor: MALL_COLORS.surface,
  },
});
