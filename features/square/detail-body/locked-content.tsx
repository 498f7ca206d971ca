import { StyleSheet } from 'react-native';

import { LockNotice, PaidNotice } from '../pieces/lock-notice';
import { Square } from '../pieces/look';
import type { SquareGoods } from '../records';
import type { LockType } from '../rules';

export type PurchaseProps = {
  purchasingLockType: LockType;
  /** Not while another post is being paid for. */
  mayPurchase: boolean;
  onPurchasePress: (lock: LockType) => void;
};

export function DetailLockedContent(props: PurchaseProps & { item: SquareGoods; lock: LockType }) {
  const { item, lock, purchasingLockType, mayPurchase, onPurchasePress } = props;
  const isCircle = lock === 'circle';
  const join = `加入圈子[${item.quan_name}]`;
  return (
    <>
      {isCircle ? (
        <LockNotice
          glyph="account-lock-outline"
          text={`您需要先加入圈子，支付 ${item.quan_price}，${join}，圈子ID ${item.cate_id}`}
        />
      ) : (
        <PaidNotice price={item.price} />
      )}
      <Square.Button
        label={isCircle ? join : '购买'}
        accessibilityLabel={isCircle ? '加入圈子' : '购买帖子'}
        disabled={!mayPurchase}
        busy={purchasingLockType === lock}
        style={styles.button}
        onPress={() => onPurchasePress(lock)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 160, maxWidth: '100%', alignSelf: 'center', marginTop: 4 },
});
