import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { goBack } from '@/shell/go-back';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { darkStyles } from '../kit/dark-look';
import { STATUS } from './use-verification';

export const leaveVerification = () => goBack(router, '/me/settings');

type ReviewStateProps = {
  status: number;
  /** Of a rejection. */
  reason: string;
  withdrawing: boolean;
  /** An application may still be on its way while its state shows. */
  isBusy: boolean;
  errorMessage: string;
  onWithdraw: () => void;
  onRetry: () => void;
  onReload: () => void;
};

type Card = {
  icon: MaterialIconName;
  color: string;
  title: string;
  message: string;
  label: string;
  onPress: () => void;
};

function cardOf({ status, reason, onWithdraw, onRetry, onReload }: ReviewStateProps): Card {
  switch (status) {
    case STATUS.reviewing:
      return {
        icon: 'clock-time-four-outline',
        color: '#FFCF63',
        title: '审核中',
        message: '审核人员将在三个工作日内完成审核，请留意系统通知。',
        label: '撤回申请',
        onPress: onWithdraw,
      };
    case STATUS.passed:
      return {
        icon: 'check-decagram-outline',
        color: '#53E6A5',
        title: '恭喜您，认证已通过',
        message: '您现在可以使用需要实名认证的功能了。点击返回重新进入即可体验。',
        label: '返回',
        onPress: leaveVerification,
      };
    case STATUS.rejected:
      return {
        icon: 'alert-circle-outline',
        color: '#FF6F91',
        title: '审核不通过',
        message: reason && `拒绝理由：${reason}`,
        label: '重新提交',
        onPress: onRetry,
      };
    default:
      return {
        icon: 'help-circle-outline',
        color: Dark.skin.onSoft,
        title: '认证状态异常',
        message: '暂时无法识别当前认证状态，请稍后刷新重试。',
        label: '重新加载',
        onPress: onReload,
      };
  }
}

/** What has become of an application. */
export function ReviewState(props: ReviewStateProps) {
  const { icon, color, title, message, ...button } = cardOf(props);
  return (
    <Dark.Card style={styles.card}>
      <View style={[darkStyles.centred, styles.plate, { backgroundColor: `${color}26` }]}>
        <MaterialCommunityIcons name={icon} size={42} color={color} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {message !== '' && <Text style={styles.message}>{message}</Text>}
      <Dark.ErrorLine text={props.errorMessage} />
      <Dark.Button {...button} busy={props.withdrawing && '撤回中'} disabled={props.isBusy} style={styles.button} />
    </Dark.Card>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', paddingVertical: 40, paddingHorizontal: 24 },
  plate: { width: 84, height: 84, borderRadius: 42 },
  title: { marginTop: 18, color: Dark.skin.text, fontSize: 20, lineHeight: 28, fontWeight: '800' },
  message: { ...TEXT.body, marginTop: 8, color: Dark.skin.muted, textAlign: 'center' },
  button: { width: 200, marginTop: 26 },
});
