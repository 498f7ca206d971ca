import { StyleSheet, View } from 'react-native';

import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { PanelButton } from './panel-button';
import { panelStyles } from './panel-styles';

type PageTurnerProps = {
  page: number;
  count: number;
  text?: string;
  /** Read aloud before each button: what is paged. */
  subject?: string;
  look?: 'soft' | 'link';
  onTurn: (page: number) => void;
};

export function PageTurner({ page, count, text, subject = '', look = 'soft', onTurn }: PageTurnerProps) {
  const isLink = look === 'link';
  const button = (label: string, to: number, disabled: boolean) => (
    <PanelButton
      look={look}
      label={label}
      accessibilityLabel={subject + label}
      disabled={disabled}
      onPress={() => onTurn(to)}
    />
  );
  return (
    <View style={[styles.row, isLink && styles.inset]}>
      {button('上一页', page - 1, page <= 1)}
      <Text style={isLink ? panelStyles.note : styles.place}>{text ?? `${page} / ${count}`}</Text>
      {button('下一页', page + 1, page >= count)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  inset: { paddingHorizontal: 8 },
  place: { color: HOME_COLORS.secondary, fontSize: 14, lineHeight: 20, fontVariant: ['tabular-nums'] },
});
