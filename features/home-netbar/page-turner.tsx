/*
 * Draws a row with a button on either side of the current place in a paged list. It holds no page
 * of its own: a press hands the wanted number to `onTurn`, and the row changes once the caller
 * passes a new `shown`.
 */
import { StyleSheet, View } from 'react-native';

import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';

import { type CheckedPage, pageCount } from './checked-page';
import { netbarLotteryStyles as look } from './venue-look';

type PageTurnerProps = {
  shown: CheckedPage;
  text?: string;
  /** Read aloud before each button: what is paged. */
  subject?: string;
  onTurn: (page: number) => void;
};

export function PageTurner({ shown, text, subject = '', onTurn }: PageTurnerProps) {
  const { page } = shown;
  const count = pageCount(shown);
  // On page 1 of 3, back is disabled and forward asks for 2. With a count of 0, page 1 disables
  // both.
  const button = (label: string, to: number, disabled: boolean) => (
    <Home.Button
      look="word"
      label={label}
      accessibilityLabel={subject + label}
      disabled={disabled}
      onPress={() => onTurn(to)}
    />
  );
  return (
    <View style={[look.heading, styles.row]}>
      {button('上一页', page - 1, page <= 1)}
      <Text style={[look.note, styles.place]}>{text ?? `${page} / ${count}`}</Text>
      {button('下一页', page + 1, page >= count)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { padding: 8 },
  place: { fontVariant: ['tabular-nums'] },
});
