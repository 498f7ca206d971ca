import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { Href } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AccountChanged, errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

import { PLATE_COLOR, tabStyles } from './look';
import type { Profile } from './profile';
import { ProfileCard } from './profile-card';

type ProfileSlotProps = { load: Load<Profile | null>; frame: string; onOpen: (href: Href) => void };

export const ProfileSlot = (props: ProfileSlotProps) => (
  <View style={[tabStyles.card, styles.slot]}>
    <SlotContent {...props} />
  </View>
);

function SlotContent({ load, frame, onOpen }: ProfileSlotProps) {
  switch (load.is) {
    case 'loading':
      return (
        <View style={styles.column}>
          <Spinner color={HOME_COLORS.primary} />
          <Text style={styles.note}>正在加载个人信息</Text>
        </View>
      );
    case 'failed':
      // After a logout every load ends like this, and nothing has gone wrong.
      if (load.error instanceof AccountChanged) return <GuestCard />;
      return <GuestCard subtitle={errorText(load.error, '个人信息加载失败')} />;
    case 'ready':
      return load.data ? <ProfileCard user={load.data} frame={frame} onOpen={onOpen} /> : <GuestCard />;
  }
}

function GuestCard({ subtitle = '同步头像、等级、钱包和个人服务' }: { subtitle?: string }) {
  return (
    <View style={styles.column}>
      <View style={[styles.badge, tabStyles.centred]}>
        <MaterialCommunityIcons name="account-heart" size={26} color={HOME_COLORS.primary} />
      </View>
      <View>
        <Text style={styles.title}>登录后查看我的资料</Text>
        <Text style={styles.note}>{subtitle}</Text>
      </View>
      <Press accessibilityLabel="点击登录" style={styles.login} onPress={() => openRoute('/login')}>
        <Text style={styles.loginLabel}>点击登录</Text>
        <MaterialCommunityIcons name="arrow-right" size={16} color={HOME_COLORS.surface} />
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  // One height for all three cards, badges on a line of their own included: nothing below moves when the profile comes.
  slot: { minHeight: 200, justifyContent: 'center', padding: 14 },
  column: { alignItems: 'center', gap: 10 },
  badge: { width: 46, height: 46, borderRadius: 23, backgroundColor: PLATE_COLOR },
  title: { color: HOME_COLORS.text, fontSize: 17, lineHeight: 24, fontWeight: '800', textAlign: 'center' },
  note: { color: HOME_COLORS.secondary, fontSize: 13, lineHeight: 19, textAlign: 'center' },
  login: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 24,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: HOME_COLORS.primary,
  },
  loginLabel: { color: HOME_COLORS.surface, fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
