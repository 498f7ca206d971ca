/*
 * Lists the active prizes with their stock and a field for adding more, and places the question
 * that confirms a restock or repeats a pending one. What was typed, proposed or left pending lives
 * in the stores of the Restock object; the list subscribes to them and passes presses and typing
 * back to its methods. The cards keep no state of their own, so redrawing or replacing one loses
 * no input.
 */
import { Fragment, memo } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { useStore } from '@/core/store';
import { LOTTERY_COLORS, netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Home } from '@/ui/kits';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { PrizeImage, Question } from './pieces';
import { type PoolPrize, percentText } from './pool';
import type { Restock } from './restock';

type StockListProps = {
  stock: Restock;
  /** Null without an active version. */
  prizes: PoolPrize[] | null;
  isLocked: boolean;
};

/** The question stands under its prize, where the owner has just pressed; last, if that has left the pool. */
export function StockList({ stock, prizes, isLocked }: StockListProps) {
  const { isBusy, isRestored, intent, pending } = useStore(stock.state);
  const quantities = useStore(stock.quantities);

  // A pending request goes before a proposal, just as in restock(), so the text matches what a
  // press will send. It gets no onCancel, since it may already have been carried out. With
  // neither, there is no question.
  const asked = pending
    ? { note: '上次补库存结果待确认，请复用原请求重试。', action: '重试原补库存请求' }
    : intent && {
        note: `确认给${intent.name}增加${intent.quantity}件库存？补库存可能恢复抽奖并改变实际概率。`,
        action: '确认补库存',
        onCancel: stock.cancel,
      };
  const question = asked && (
    <Question {...asked} isBusy={isBusy} isLocked={isLocked} isBarred={!isRestored} onConfirm={stock.restock} />
  );
  // Undefined if there are no prizes, nothing is asked, or the prize has left the pool. Rows are
  // compared with this very object and not by id, so two rows with the same id don't both show the
  // question.
  const concerned = prizes?.find(({ id }) => id === (pending ?? intent)?.prize_id);

  return (
    <>
      {/* A pending request locks all prizes, and its question may stand far below. */}
      {prizes && <Home.Heading text="生效奖品" note={pending ? '上次补库存结果待确认' : '库存可直接补充'} />}
      {prizes?.map((prize, index) => (
        <Fragment key={index}>
          <StockCard
            stock={stock}
            prize={prize}
            quantity={quantities[prize.id] ?? ''}
            isLocked={isLocked || !!pending}
            isRestored={isRestored}
          />
          {prize === concerned && question}
        </Fragment>
      ))}
      {!concerned && question}
    </>
  );
}

/**
 * isLocked closes the field and the button. A false isRestored closes only the button, so a
 * quantity can be typed while the store is still being read.
 */
type StockCardProps = { stock: Restock; prize: PoolPrize; quantity: string; isLocked: boolean; isRestored: boolean };

/**
 * Gets its quantity as a string and not the whole map: typing for one prize leaves the other
 * cards' quantities equal, and memo can skip them as long as their other props stay the same.
 */
const StockCard = memo(function StockCard({ stock, prize, quantity, isLocked, isRestored }: StockCardProps) {
  function propose() {
    // The field stands just above a phone's keyboard, which would cover the question.
    Keyboard.dismiss();
    // No quantity is passed along, because propose() takes what was typed from the store and
    // checks it there.
    stock.propose(prize);
  }

  return (
    <Home.Card>
      <View style={look.row}>
        <PrizeImage image={prize.image} />
        <View style={look.grow}>
          <Text numberOfLines={2} style={look.label}>
            {prize.name}
          </Text>
          <Text style={look.note}>{`概率 ${percentText(prize.probability_bp)}`}</Text>
        </View>
        <View style={styles.count}>
          <Text style={[styles.stock, prize.stock <= 0 && styles.soldOut]}>{prize.stock}</Text>
          <Text style={look.note}>库存</Text>
        </View>
      </View>
      <View style={look.row}>
        <View style={look.grow}>
          <Home.Field
            accessibilityLabel={`补充${prize.name}的数量`}
            editable={!isLocked}
            keyboardType="number-pad"
            placeholder="增加数量"
            value={quantity}
            onChangeText={(text) => stock.type(prize.id, text)}
          />
        </View>
        <Home.Button look="soft" label="补库存" disabled={isLocked || !isRestored} onPress={propose} />
      </View>
    </Home.Card>
  );
});

const styles = StyleSheet.create({
  count: { alignItems: 'flex-end' },
  stock: { color: HOME_COLORS.text, fontSize: 22, lineHeight: 28, fontWeight: '800', fontVariant: ['tabular-nums'] },
  soldOut: { color: LOTTERY_COLORS.warm },
});
