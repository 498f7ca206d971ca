import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { copyText } from '@/core/platform/clipboard';
import { usePart } from '@/core/store';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { MallCard } from '../kit/card';
import { formatMallDate } from '../kit/format';
import { Mall, look } from '../kit/tokens';
import type { MallAfterSale } from '../records';
import { getMallReturnAddressText } from '../rules';
import type { OrderPage } from './order-page';
import { ReturnLogisticsSummary } from './parcel-summaries';
import { shownOf } from './parcels';
import { Fact, evidencePicture } from './pieces';
import { WaybillForm } from './waybill-form';

const PAST_APPROVAL = ['approved', 'return_shipped', 'refund_pending', 'refund_failed', 'refunded'];

type Props = { page: OrderPage; afterSale: MallAfterSale };

export function AfterSale({ page, afterSale }: Props) {
  const { id, status, status_text, reason, evidence_images, audit_remark, return_tracking_no } = afterSale;
  return (
    <MallCard>
      <View style={look.row}>
        <View style={look.fill}>
          <Mall.Heading text="退货与退款" />
        </View>
        <Text style={look.link}>{status_text || '处理中'}</Text>
      </View>
      {!!reason && <Fact label="申请原因">{reason}</Fact>}
      {evidence_images.length > 0 && (
        <>
          <Text style={look.label}>退货凭证</Text>
          <View style={[look.row, styles.evidence]}>
            {evidence_images.map((url, place) => (
              <Image key={place} source={url} accessibilityLabel={`退货凭证 ${place + 1}`} style={evidencePicture} />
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
    <View style={[look.inset, styles.address]}>
      <View style={look.row}>
        <Text style={[look.strong, look.fill]}>平台退货地址</Text>
        <Mall.Button
          look="word"
          label="复制"
          accessibilityLabel="复制完整退货收件信息"
          disabled={!whole}
          onPress={() => void copyReturnAddress(whole)}
        />
      </View>
      <Text selectable style={look.body}>
        {afterSale.return_contact || '收件人缺失'} · {afterSale.return_mobile || '联系电话缺失'}
      </Text>
      <Text selectable style={look.label}>
        {afterSale.return_address || '退货地址缺失'}
      </Text>
      {!whole && <Mall.ErrorLine text="退货收件信息不完整，请联系平台核对后寄回" />}
    </View>
  );
}

function StateLine({ page, afterSale: { status, refunded_at, audit_remark } }: Props) {
  const awaitsInspection = usePart(page.parcels.sentBack, (load) => shownOf(load)?.awaiting_inspection);
  const line = (text: string) => <Text style={look.note}>{text}</Text>;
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
      return <Mall.ErrorLine text="退款暂未完成，请联系平台客服处理。" />;
    case 'refunded':
      return line(refunded_at ? `退款已完成 · ${formatMallDate(refunded_at)}` : '退款已完成');
    case 'rejected':
      return <Mall.ErrorLine text={audit_remark ? `申请未通过：${audit_remark}` : '申请未通过'} />;
    default:
      return null;
  }
}

const styles = StyleSheet.create({
  evidence: { flexWrap: 'wrap', marginTop: -4 },
  address: { gap: 4 },
});
