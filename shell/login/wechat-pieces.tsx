import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import type { WechatProfile } from '@/core/account/wechat';
import { asText } from '@/core/api/readers';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { HOME_COLORS } from '@/ui/tokens';

/** What either of the two adds to the form's height; they never show together. */
export const WECHAT_PIECE_HEIGHT = 76;

const GREEN = '#07A953';

const mark = <MaterialCommunityIcons name="wechat" size={22} color={GREEN} />;

export function WechatProfileCard({ profile }: { profile: WechatProfile }) {
  const nickname = asText(profile.nickname);
  return (
    <View style={styles.card}>
      <Picture source={asText(profile.avatar)} standIn={mark} style={styles.avatar} />
      <View style={styles.texts}>
        <Text style={styles.label}>微信授权已完成，请绑定手机号</Text>
        {!!nickname && (
          <Text numberOfLines={1} style={styles.nickname}>
            {nickname}
          </Text>
        )}
      </View>
    </View>
  );
}

type WechatButtonProps = { isBusy: boolean; disabled: boolean; onPress: () => void };

export function WechatButton({ isBusy, disabled, onPress }: WechatButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="微信登录"
      disabled={disabled}
      style={({ pressed }) => [styles.button, (pressed || disabled) && styles.dimmed]}
      onPress={onPress}
    >
      {isBusy ? <ActivityIndicator color={GREEN} /> : mark}
      <Text style={styles.label}>微信登录</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginBottom: 12,
    paddingHorizontal: 16,
    borderRadius: 20,
    backgroundColor: HOME_COLORS.surface,
  },
  avatar: { width: 40, height: 40, borderRadius: 20, backgroundColor: '#E6F7EE' },
  texts: { flex: 1 },
  label: { color: HOME_COLORS.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  nickname: { color: HOME_COLORS.secondary, fontSize: 13, lineHeight: 18 },
  button: {
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    marginTop: 14,
    borderRadius: 26,
    backgroundColor: HOME_COLORS.surface,
  },
  dimmed: { opacity: 0.72 },
});
