import { StyleSheet, View } from 'react-native';

import { PRIVACY_POLICY, type PolicyPageParams, USER_AGREEMENT } from '@/shell/policies/policies';
import { PolicyLink } from '@/shell/policies/policy-link';
import { Home } from '@/ui/kits';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { AppDialog, type AppDialogAction } from '@/ui/overlay/dialog';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import type { ExpertGate } from './use-expert-gate';

/** The service knows the last by its title only. */
const EXPERT_AGREEMENT_LINKS: PolicyPageParams[] = [
  USER_AGREEMENT,
  PRIVACY_POLICY,
  { id: '', type: 'pages', title: '未成年人保护' },
];

export function ExpertAgreementDialog({ gate }: { gate: ExpertGate }) {
  const { ticked, error } = gate.agreement;
  return (
    <AppConfirmDialog
      variant="light"
      visible={gate.shown === 'agreement' || gate.shown === 'checking'}
      icon="shield-check"
      title="申请大神认证"
      message="申请接单游戏前，请先阅读并同意以下协议。"
      confirmLabel="同意并继续"
      mayConfirm={ticked}
      isRunning={gate.shown === 'checking'}
      onCancel={gate.close}
      onConfirm={gate.confirmExpertAgreement}
    >
      <Home.CheckBox text="我已阅读并同意" isOn={ticked} onPress={gate.toggleAgreement} />
      <View style={styles.links}>
        {EXPERT_AGREEMENT_LINKS.map((page) => (
          <PolicyLink key={page.title} page={page} style={styles.link} />
        ))}
      </View>
      {error !== '' && <Text style={styles.error}>{error}</Text>}
    </AppConfirmDialog>
  );
}

export function ExpertNoticeDialog({ gate: { shown, notice, close } }: { gate: ExpertGate }) {
  function goVerification() {
    close();
    openRoute('/me/verification');
  }
  const actions: AppDialogAction[] = notice.canGoVerification
    ? [
        { label: '取消', onPress: close },
        { label: '去认证', variant: 'primary', onPress: goVerification },
      ]
    : [{ label: '知道了', variant: 'primary', onPress: close }];
  return (
    <AppDialog
      variant="light"
      visible={shown === 'notice'}
      message={notice.message}
      actions={actions}
      onRequestClose={close}
    />
  );
}

const styles = StyleSheet.create({
  links: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  link: { color: HOME_COLORS.primary, fontSize: 13, lineHeight: 28, fontWeight: '700' },
  error: { ...TEXT.small, color: '#C4383A' },
});
