import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { useAppConfig } from '@/core/api/app-config';
import { asText } from '@/core/api/readers';
import { FittedText } from '@/ui/fitted-text';
import type { MaterialIconName } from '@/ui/icon-names';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { InviteRewardOverview } from '../records';
import type { InviteSharing } from './invite-sharing';
import { Disc, look } from './pieces';

type InviteHeaderProps = {
  overview: InviteRewardOverview;
  /** What one registration brings, with its currency. */
  reward: string;
  sharing: InviteSharing;
  onShowFriends: () => void;
};

export function InviteHeader({ overview, reward, sharing, onShowFriends }: InviteHeaderProps) {
  const coinName = asText(useAppConfig().gift_tixian_name);
  const { yaoqing_open, xiaji_chong_fan } = overview;
  const registrationRule = yaoqing_open ? `邀请好友注册奖励${reward}(仅消费)` : '';
  const rechargeRule = xiaji_chong_fan && `奖励好友每次充值的${xiaji_chong_fan}%${coinName}(可提现)`;
  const show = (open: () => void) => () => {
    sharing.clearShareNotice();
    open();
  };

  return (
    <View style={styles.header}>
      <Dark.Card style={look.row}>
        <Disc source={overview.avatar} icon="account" size={56} />
        <View style={look.texts}>
          <Text numberOfLines={1} style={styles.name}>
            {overview.nickname}
          </Text>
          <Text numberOfLines={1} style={look.note}>{`我的推荐人：${overview.daren_nickname}`}</Text>
        </View>
      </Dark.Card>

      <View style={styles.part}>
        <Dark.Heading text="奖励规则" />
        <RewardRuleCard icon="account-plus-outline" text={registrationRule} />
        <RewardRuleCard icon="cash-fast" text={rechargeRule} />
        {!registrationRule && !rechargeRule && (
          <RewardRuleCard icon="information-outline" text="暂无可展示的邀请奖励规则" />
        )}
      </View>

      <View style={styles.part}>
        <Dark.Heading text="奖励统计" />
        <View style={styles.sideBySide}>
          <StatCard
            icon="account-multiple-plus-outline"
            label="邀请好友"
            value={overview.reguser}
            onPress={show(onShowFriends)}
          />
          <StatCard
            icon="gift-outline"
            label="注册奖励"
            value={overview.regsong}
            onPress={show(() => openRoute('/home/diamond-detail'))}
          />
          <StatCard
            icon="cash-multiple"
            label="充值奖励"
            value={overview.regchong}
            onPress={show(() => openRoute('/me/invite-recharge-rewards'))}
          />
        </View>
        <View style={styles.sideBySide}>
          <Dark.Button
            icon="qrcode"
            label="推广二维码"
            accessibilityLabel="查看推广二维码"
            style={styles.share}
            onPress={sharing.openQr}
          />
          <Dark.Button
            look="soft"
            icon="share-variant-outline"
            label="分享链接"
            accessibilityLabel="分享推广链接"
            style={styles.share}
            onPress={sharing.shareLink}
          />
        </View>
        {!!sharing.shareNotice && (
          <View accessibilityRole="alert" style={styles.notice}>
            <MaterialCommunityIcons name="information-outline" size={16} color={Dark.skin.onSoft} />
            <Text style={look.text}>{sharing.shareNotice}</Text>
          </View>
        )}
      </View>

      <Dark.Heading text="邀请好友记录" />
    </View>
  );
}

function RewardRuleCard({ icon, text }: { icon: MaterialIconName; text: string }) {
  if (!text) return null;
  return (
    <LinearGradient
      colors={['#4B2BB3', '#27205F']}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 1 }}
      style={[look.row, styles.rule]}
    >
      <MaterialCommunityIcons name={icon} size={22} color={Dark.skin.text} />
      <Text style={[look.text, styles.ruleText]}>{text}</Text>
    </LinearGradient>
  );
}

type StatCardProps = { icon: MaterialIconName; label: string; value: string; onPress: () => void };

function StatCard({ icon, label, value, onPress }: StatCardProps) {
  return (
    <Dark.Card accessibilityLabel={`${label} ${value}`} style={[styles.share, styles.stat]} onPress={onPress}>
      <MaterialCommunityIcons name={icon} size={22} color={Dark.skin.onSoft} />
      <FittedText style={styles.value}>{value}</FittedText>
      <Text style={look.note}>{label}</Text>
    </Dark.Card>
  );
}

const styles = StyleSheet.create({
  header: { gap: 22, paddingBottom: 10 },
  part: { gap: 10 },
  name: { ...TEXT.heading, color: Dark.skin.text, fontWeight: '800' },
  rule: { padding: 14, borderRadius: 16 },
  ruleText: { flex: 1, fontSize: 14, fontWeight: '600' },
  sideBySide: { flexDirection: 'row', gap: 10 },
  share: { flex: 1, minWidth: 0 },
  stat: { alignItems: 'center', gap: 2, paddingHorizontal: 4 },
  value: { minHeight: 28, color: Dark.skin.text, fontSize: 20, lineHeight: 28, fontWeight: '900' },
  notice: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
});
