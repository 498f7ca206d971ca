/*
 * Draws the buttons for the previous and the next page around the place in the list. It keeps no
 * page of its own: a press hands the wanted number to `onTurn`, and the row changes only when a
 * new `shown` comes in.
 */
import { StyleSheet, View } from 'react-native';

import { PanelButton } from '@/features/home-netbar/panel-button';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { type OwnerPage, pageCountOf } from './checked-page';

type PageTurnerProps = {
  shown: OwnerPage;
  /** Read aloud before each button, where a panel has two lists. */
  name?: string;
  onTurn: (page: number) => void;
};

export function PageTurner({ shown, name, onTurn }: PageTurnerProps) {
  const { page } = shown;
  const count = pageCountOf(shown);
  // On page 1 of 3 the buttons aim at 0 and 2, and the first is disabled.
  const button = (label: string, to: number, disabled: boolean) => (
    <PanelButton
      label={label}
      accessibilityLabel={name && name + label}
      disabled={disabled}
      onPress={() => onTurn(to)}
    />
  );
  return (
    <View style={styles.row}>
      {button('上一页', page - 1, page <= 1)}
      <Text style={styles.place}>{`${page} / ${count}`}</Text>
      {button('下一页', page + 1, page >= count)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  place: { color: HOME_COLORS.secondary, fontSize: 14, lineHeight: 20, fontVariant: ['tabular-nums'] },
});
