import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { Href } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AccountChanged, LoginRequired, errorText } from '@/core/errors';
import type { Load } from '@/core/loading/loader';
import { openRoute } from '@/ui/page/open-route';
import { Press } from '@/ui/skinned/press';
import { Spinner } from '@/ui/spinner';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

import { PLATE_COLOR, tabStyles } from './look';
import type { Profile } from './profile';
import { ProfileCard } from './profile-card';

type ProfileSlotProps = {
  load: Load<Profile | null>;
  frame: string;
  onOpen: (href: Href) => void;
  onReload: () => void;
};

export const ProfileSlot = (props: ProfileSlotProps) => (
  <View style={[tabStyles.card, styles.slot]}>
    <SlotContent {...props} />
  </View>
);

function SlotContent({ load, frame, onOpen, onReload }: ProfileSlotProps) {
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
      // A login that has lapsed is not mended by another try.
      if (load.error instanceof LoginRequired) return <GuestCard note={load.error.message} />;
      return (
        <MissingCard
          title="个人信息加载失败"
          note={errorText(load.error, '请稍后重试')}
          icon="refresh"
          label="重新加载"
          onPress={onReload}
        />
      );
    case 'ready':
      return load.data ? <ProfileCard user={load.data} frame={frame} onOpen={onOpen} /> : <GuestCard />;
  }
}

const GuestCard = ({ note = '同步头像、等级、钱包和个人服务' }) => (
  <MissingCard
    title="登录后查看我的资料"
    note={note}
    icon="arrow-right"
    label="点击登录"
    onPress={() => openRoute('/login')}
  />
);

type MissingCardProps = {
  title: string;
  note: string;
  icon: 'arrow-right' | 'refresh';
  label: string;
  onPress: () => void;
};

function MissingCard({ title, note, icon, label, onPress }: MissingCardProps) {
  return (
    <View style={styles.column}>
      <View style={[styles.badge, tabStyles.centred]}>
        <MaterialCommunityIcons name="account-heart" size={26} color={HOME_COLORS.primary} />
      </View>
      <View>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.note}>{note}</Text>
      </View>
      <Press accessibilityLabel={label} style={styles.action} onPress={onPress}>
        <Text style={styles.actionLabel}>{label}</Text>
        <MaterialCommunityIcons name={icon} size={16} color={HOME_COLORS.surface} />
      </Press>
    </View>
  );
}

const styles = StyleSheet.create({
  // One height for all three cards, badges on a line of their own included: nothing below moves when the profile comes.
  slot: { minHeight: 201, justifyContent: 'center', padding: 14 },
  column: { alignItems: 'center', gap: 10 },
  badge: { width: 46, height: 46, borderRadius: 23, backgroundColor: PLATE_COLOR },
  title: { ...TEXT.heading, color: HOME_COLORS.text, fontWeight: '800', textAlign: 'center' },
  note: { ...TEXT.small, color: HOME_COLORS.secondary, textAlign: 'center' },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 24,
    paddingVertical: 10,
    borderRadius: 20,
    backgroundColor: HOME_COLORS.primary,
  },
  actionLabel: { ...TEXT.body, color: HOME_COLORS.surface, fontWeight: '700' },
});
