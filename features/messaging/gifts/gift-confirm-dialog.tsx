import { StyleSheet, View } from 'react-native';

import type { GiftItem } from '@/core/commerce/gifts';
import { AppDialog } from '@/ui/overlay/dialog';

import { Diamonds } from './diamonds';
import { getGiftImage, getGiftTitle } from './gift-item';
import { GiftPicture } from './gift-picture';

type GiftConfirmDialogProps = {
  visible: boolean;
  gift: GiftItem;
  quantity: number;
  totalPrice: number;
  sending: boolean;
  onCancel: () => void;
  onConfirm: () => void;
};

export function GiftConfirmDialog(props: GiftConfirmDialogProps) {
  const { visible, gift, quantity, totalPrice, sending, onCancel, onConfirm } = props;
  return (
    <AppDialog
      inline
      variant="light"
      visible={visible}
      icon={<GiftPicture source={getGiftImage(gift)} size={56} />}
      iconBackgroundColor="transparent"
      title="确认赠送"
      message={`送出 ${quantity} 个「${getGiftTitle(gift)}」`}
      dismissOnBackdropPress={!sending}
      backdropLabel="关闭确认赠送"
      actions={[
        { label: '再想想', disabled: sending, onPress: onCancel },
        { label: '确定送出', variant: 'primary', icon: 'gift', loading: sending, onPress: onConfirm },
      ]}
      onRequestClose={onCancel}
    >
      <View style={styles.total}>
        <Diamonds size={17}>{`${totalPrice} 钻石`}</Diamonds>
      </View>
    </AppDialog>
  );
}

const styles = StyleSheet.create({
  total: { marginTop: 10 },
});
