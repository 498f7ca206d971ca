import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { copyText } from '@/core/platform/clipboard';
import { usePart } from '@/core/store';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { formatMallDate } from '../format';
import { MallTextButton } from '../kit/button';
import { MallCard } from '../kit/card';
import type { MallAfterSale } from '../records';
import { getMallReturnAddressText } from '../rules';
import type { OrderPage } from './order-page';
import { ReturnLogisticsSummary } from './parcel-summaries';
import { shownOf } from './parcels';
import { Fact, Warning, shared } from './pieces';
import { WaybillForm } from './waybill-form';

const PAST_APPROVAL = ['approved', 'return_shipped', 'refund_pending', 'refund_failed', 'refunded'];

type Props = { page: OrderPage; afterSale: MallAfterSale };

export function AfterSale({ page, afterSale }: Props) {
  const { id, status, status_text, reason, evidence_images, audit_remark, return_tracking_no } = afterSale;
  return (
    <MallCard style={shared.stack}>
      <View style={shared.row}>
        <Text style={[shared.title, shared.grow]}>退货与退款</Text>
        <Text style={shared.link}>{status_text || '处理中'}</Text>
      </View>
      {!!reason && <Fact label="申请原因">{reason}</Fact>}
      {evidence_images.length > 0 && (
        <>
          <Text style={shared.label}>退货凭证</Text>
          <View style={[shared.row, styles.evidence]}>
            {evidence_images.map((url, place) => (
              <Image key={place} source={url} accessibilityLabel={`退货凭证 ${place + 1}`} style={shared.thumbnail} />
            ))}
          </View>
        </>
      )}
      {!!audit_remark && <Fact label="平台审核说明">{audit_remark}</Fact>}
      {PAST_APPROVAL.includes(status) && <ReturnAddress afterSale={afterSale} />}
      {!!return_tracking_no && <ReturnLogisticsSummary parcels={page.parcels} afterSale={afterSale} />}
      {status === 'approved' && <WaybillForm key={id} page={page} />}
      <StateLine page={page} afterSale={afterSale} />
    </MallCard>
  );
}

async function copyReturnAddress(text: string) {
  if (await copyText(text)) showAppToast({ message: '退货收件信息已复制', type: 'success' });
  else showAppToast({ message: '复制失败，请长按选择收件信息', type: 'error' });
}

function ReturnAddress({ afterSale }: Pick<Props, 'afterSale'>) {
  const whole = getMallReturnAddressText(afterSale);
  return (
    <View style={[shared.inset, styles.address]}>
      <View style={shared.row}>
        <Text style={[shared.subtitle, shared.grow]}>平台退货地址</Text>
        <MallTextButton
          title="复制"
          accessibilityLabel="复制完整退货收件信息"
          disabled={!whole}
          onPress={() => void copyReturnAddress(whole)}
        />
      </View>
      <Text selectable style={shared.body}>
        {afterSale.return_contact || '收件人缺失'} · {afterSale.return_mobile || '联系电话缺失'}
      </Text>
      <Text selectable style={shared.label}>
        {afterSale.return_address || '退货地址缺失'}
      </Text>
      {!whole && <Warning>退货收件信息不完整，请联系平台核对后寄回</Warning>}
    </View>
  );
}

function StateLine({ page, afterSale: { status, refunded_at, audit_remark } }: Props) {
  const awaitsInspection = usePart(page.parcels.sentBack, (load) => shownOf(load)?.awaiting_inspection);
  const line = (text: string) => <Text style={shared.hint}>{text}</Text>;
  switch (status) {
    case 'pending_review':
      return line('申请已提交，等待平台审核。审核通过后，请按平台提供的地址寄回商品。');
    case 'return_shipped':
      return line(
        awaitsInspection
          ? '退货已签收，等待平台验收；签收不代表验收或退款完成。'
          : '平台验收退回商品后，将按原支付渠道发起退款。',
      );
    case 'refund_pending':
      return line('退回商品已验收，原路退款处理中。');
    case 'refund_failed':
      return <Warning>退款暂未完成，请联系平台客服处理。</Warning>;
    case 'refunded':
      return line(refunded_at ? `退款已完成 · ${formatMallDate(refunded_at)}` : '退款已完成');
    case 'rejected':
      return <Warning>{audit_remark ? `申请未通过：${audit_remark}` : '申请未通过'}</Warning>;
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  evidence: { flexWrap: 'wrap', marginTop: -4 },
  address: { gap: 4, paddingTop: 6 },
});
