/*
 * Draws the bottom drawer for one chosen outfit: preview, two facts, an error line and the buttons
 * to cancel or confirm. It holds no state: item, balance, error and busy flag come in as props,
 * and presses go out through onClose and onConfirm. The rules work out the texts, and whether
 * confirming is possible, from item, mode and balance.
 */
import { ScrollView, StyleSheet, View } from 'react-native';

import { Dark } from '@/ui/kits';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Text } from '@/ui/text';

import { darkStyles } from '../kit/dark-look';
import type { OutfitItem } from '../records';
import { OutfitPreview } from './outfit-preview';
import {
  type OutfitMode,
  getActionLabel,
  getOutfitStatusText,
  getOutfitTitle,
  getOutfitValidityText,
  isActionOffered,
} from './rules';

type OutfitActionSheetProps = {
  item: OutfitItem | null;
  mode: OutfitMode;
  /**
   * Besides being shown, it decides the label in the shop: a price of 120 against a balance of 100
   * reads 去充值 instead of 确认购买.
   */
  balance: number;
  avatar: string;
  error: string;
  isSubmitting: boolean;
  onClose: () => void;
  onConfirm: () => void;
};

export function OutfitActionSheet(props: OutfitActionSheetProps) {
  const { item, mode, balance, avatar, error, isSubmitting, onClose, onConfirm } = props;
  // Without an item the same drawer is returned hidden, and everything below can rely on a
  // non-null item.
  if (!item) return <AppBottomDrawer visible={false} />;
  const isShop = mode === 'shop';
  // Worked out in both modes but shown only for the bag, as the subtitle and the first fact.
  const status = getOutfitStatusText(item);

  return (
    <AppBottomDrawer
      visible
      title={getOutfitTitle(item, mode)}
      subtitle={isShop ? `我的余额：${balance}` : status}
      closeAccessibilityLabel="关闭装扮详情"
      maxHeight="90%"
      onClose={onClose}
    >
      <ScrollView contentContainerStyle={styles.content}>
        <OutfitPreview large item={item} avatar={avatar} />
        <View style={darkStyles.row}>
          <Fact name={isShop ? '价格' : '状态'} value={isShop ? String(item.money) : status} />
          <Fact name="有效期" value={getOutfitValidityText(item, mode)} />
        </View>
        <Dark.ErrorLine text={error} />
        <View style={darkStyles.row}>
          <Dark.Button look="soft" label="取消" disabled={isSubmitting} style={darkStyles.fill} onPress={onClose} />
          <Dark.Button
            label={getActionLabel(item, balance, mode)}
            busy={isSubmitting && '处理中'}
            disabled={!isActionOffered(item, mode)}
            style={darkStyles.fill}
            onPress={onConfirm}
          />
        </View>
      </ScrollView>
    </AppBottomDrawer>
  );
}

const Fact = ({ name, value }: { name: string; value: string }) => (
  <Dark.Card style={styles.fact}>
    <Text style={darkStyles.note}>{name}</Text>
    <Text style={darkStyles.title}>{value}</Text>
  </Dark.Card>
);

const styles = StyleSheet.create({
  content: { gap: 12 },
  fact: { flex: 1, gap: 2, paddingVertical: 10, borderRadius: 12 },
});
