import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

const { skin } = Dark;

type SectionPanelProps = { title: string; action?: string; onActionPress?: () => void; children: ReactNode };

export const SectionPanel = ({ title, action, onActionPress, children }: SectionPanelProps) => (
  <Dark.Card>
    <View style={styles.head}>
      <View style={styles.title}>
        <Dark.Heading text={title} />
      </View>
      {!!action && (
        <Press accessibilityLabel={action} hitSlop={10} style={styles.action} onPress={onActionPress}>
          <Text style={styles.actionLabel}>{action}</Text>
          <MaterialCommunityIcons name="chevron-right" size={20} color={skin.onSoft} />
        </Press>
      )}
    </View>
    {children}
  </Dark.Card>
);

export const PanelText = ({ children }: { children: string }) => <Text style={styles.text}>{children}</Text>;

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
  action: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12, paddingVertical: 3 },
  actionLabel: { ...TEXT.body, color: skin.onSoft, fontWeight: '700' },
  text: { ...TEXT.body, color: skin.muted },
});
