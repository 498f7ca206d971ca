import { StyleSheet, View } from 'react-native';

import { NetbarEnrollmentEntry } from '@/features/netbar-owner/enrollment-entry';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Text } from '@/ui/text';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

/** So far only the way to one's netbar; profile, wallet and services are still to come. */
export function MeScreen() {
  return (
    <ResponsiveScreen>
      <View style={styles.column}>
        <Text accessibilityRole="header" style={styles.title}>
          我的
        </Text>
        <NetbarEnrollmentEntry />
      </View>
    </ResponsiveScreen>
  );
}

const styles = StyleSheet.create({
  column: { width: '100%', maxWidth: HOME_LAYOUT.maxWidth, alignSelf: 'center', gap: 16 },
  title: { color: HOME_COLORS.text, fontSize: 24, lineHeight: 34, fontWeight: '900' },
});
