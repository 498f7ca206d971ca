import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { type Href, useRouter } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { NetbarEnrollmentEntry } from '@/features/netbar-owner/enrollment-entry';
import { pushProtectedRoute } from '@/shell/access/login-prompt';
import { policyHref } from '@/shell/policies/policies';
import { EventCenterFloatingButton } from '@/ui/controls/event-centre-button';
import { FittedText } from '@/ui/fitted-text';
import { openRoute } from '@/ui/page/open-route';
import { ResponsiveScreen } from '@/ui/page/responsive-screen';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS, HOME_LAYOUT } from '@/ui/tokens';

import { ME_SERVICE_ITEMS, ME_WALLET_SHORTCUTS, type MeServiceItem } from './entries';
import { ExpertAgreementDialog, ExpertNoticeDialog } from './expert-dialogs';
import { IconGrid } from './icon-grid';
import { LinkRows } from './link-rows';
import { tabStyles } from './look';
import { PeipeiCenterAnimatedButton } from './peipei-center-button';
import { ProfileSlot } from './profile-slot';
import { useExpertGate } from './use-expert-gate';
import { useMyAccount } from './use-my-account';

export function MeScreen() {
  const router = useRouter();
  const { profile, balance, frame, reload } = useMyAccount();
  const gate = useExpertGate();
  const user = profile.is === 'ready' ? profile.data : null;

  const open = (href: Href) => void pushProtectedRoute(router, href);

  function handleServicePress(item: MeServiceItem) {
    if ('action' in item) gate.openExpertAgreement();
    else if ('route' in item) open(item.route);
    else openRoute(policyHref({ id: item.id, type: item.type, title: item.label }));
  }

  return (
    <LinearGradient colors={[HOME_COLORS.background, HOME_COLORS.backgroundEnd]} style={styles.page}>
      <ResponsiveScreen>
        <View style={styles.column}>
          <View style={styles.line}>
            <Text accessibilityRole="header" style={styles.title}>
              我的
            </Text>
            <Press
              accessibilityLabel="打开设置"
              style={[styles.settings, tabStyles.centred]}
              onPress={() => open('/me/settings')}
            >
              <Ionicons name="settings-outline" size={22} color={HOME_COLORS.text} />
            </Press>
          </View>
          <ProfileSlot load={profile} frame={frame} onOpen={open} onReload={reload} />
          {user?.isCompanion && (
            <PeipeiCenterAnimatedButton
              onPress={() => open({ pathname: '/home/peipei-center', params: { userId: user.id } })}
            />
          )}
          <View style={[tabStyles.card, styles.section]}>
            <SectionTitle title="我的钱包" note={`余额 ${balance}`} />
            <IconGrid items={ME_WALLET_SHORTCUTS} columns={4} onItemPress={handleServicePress} />
          </View>
          <View style={[tabStyles.card, styles.section]}>
            <SectionTitle title="我的服务" />
            <IconGrid items={ME_SERVICE_ITEMS} columns={4} onItemPress={handleServicePress} />
          </View>
          <NetbarEnrollmentEntry />
          {user && <LinkRows onOpen={open} />}
        </View>
      </ResponsiveScreen>
      <ExpertAgreementDialog gate={gate} />
      <ExpertNoticeDialog gate={gate} />
      <EventCenterFloatingButton />
    </LinearGradient>
  );
}

function SectionTitle({ title, note }: { title: string; note?: string }) {
  return (
    <View style={[styles.line, styles.sectionHead]}>
      <Text accessibilityRole="header" style={styles.sectionTitle}>
        {title}
      </Text>
      {note !== undefined && <FittedText style={styles.note}>{note}</FittedText>}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  column: { width: '100%', maxWidth: HOME_LAYOUT.maxWidth, alignSelf: 'center', gap: 12 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { color: HOME_COLORS.text, fontSize: 24, lineHeight: 34, fontWeight: '900' },
  settings: { width: 40, height: 40, borderRadius: 13, backgroundColor: HOME_COLORS.surface },
  section: { gap: 12, paddingVertical: 14 },
  sectionHead: { paddingHorizontal: 16 },
  sectionTitle: { ...TEXT.title, color: HOME_COLORS.text, fontWeight: '800' },
  note: { ...TEXT.body, flexShrink: 1, color: HOME_COLORS.primary, fontWeight: '700' },
});
