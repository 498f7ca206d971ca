import { StyleSheet, View } from 'react-native';

import { AppDialog, type AppDialogAction } from '@/ui/overlay/dialog';

import { NetbarCredentialRow } from '../credential-row';
import { netbarDrawStatusText, netbarTime } from '../lottery-rules';
import type { NetbarDrawResult, NetbarRecordsMode } from '../records';
import type { LotteryState } from './lottery';

function linesOf({ outcome, prize, cost, status, expires_at }: NetbarDrawResult): string[] {
  if (outcome !== 'won') return [`谢谢参与，本次已扣除${cost}积分。`, '可在抽奖记录中查看本次结果。'];
  return [
    `获得：${prize?.name}`,
    `本次已扣除${cost}积分。`,
    status === 'redeemed' || status === 'expired'
      ? `奖品${netbarDrawStatusText(status)}，详情可在“我的奖品”查看。`
      : `请在${netbarTime(expires_at)}前到店核销，凭证可在“我的奖品”查看。`,
  ];
}

type ResultDialogProps = Pick<LotteryState, 'result' | 'isBusy'> & {
  onClose: () => void;
  onOpenRecords?: (mode: NetbarRecordsMode) => void;
};

export function ResultDialog({ result, isBusy, onClose, onOpenRecords }: ResultDialogProps) {
  const hasWon = result?.outcome === 'won';
  const understood = { label: '知道了', onPress: onClose };
  const opening = (label: string, mode: NetbarRecordsMode) => ({
    label,
    disabled: isBusy,
    onPress: () => {
      onClose();
      onOpenRecords?.(mode);
    },
  });
  const actions: AppDialogAction[] = !onOpenRecords
    ? [{ ...understood, variant: 'primary' }]
    : hasWon
      ? [opening('抽奖记录', 'all'), { ...opening('查看我的奖品', 'winnings'), variant: 'primary' }]
      : [understood, { ...opening('查看抽奖记录', 'all'), variant: 'primary' }];

  return (
    <AppDialog
      visible={result !== null}
      variant="light"
      icon={hasWon ? 'gift-outline' : 'ticket-outline'}
      title={result?.recovered ? '上次抽奖结果' : hasWon ? '恭喜中奖' : '谢谢参与'}
      message={result ? linesOf(result).join('\n') : ''}
      showCloseButton
      actions={actions}
      onRequestClose={onClose}
    >
      <View style={styles.number}>
        <NetbarCredentialRow value={result?.draw_no ?? ''} />
      </View>
    </AppDialog>
  );
}

const styles = StyleSheet.create({
  number: { alignSelf: 'stretch', marginTop: 14 },
});
