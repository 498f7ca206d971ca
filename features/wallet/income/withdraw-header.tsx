import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { Image } from 'expo-image';
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { FittedText } from '@/ui/fitted-text';
import { Dark } from '@/ui/kits';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';

import { look } from './pieces';
import { type GiftIncomeSummary, MIN_WITHDRAW_AMOUNT, type WithdrawSource, formatAmount } from './withdraw-rules';

type BalanceProps = { summary: GiftIncomeSummary; displayGiftMoney: string | null };

type FormProps = {
  summary: GiftIncomeSummary;
  tiMoney: string;
  submitting: boolean;
  onChangeTiMoney: (typed: string) => void;
  onSubmit: () => void;
};

type WithdrawListHeaderProps = BalanceProps & FormProps & { source: WithdrawSource; canWithdraw: boolean };

const ELSEWHERE = {
  app: '请在微信网页端打开后进行微信零钱提现',
  h5: '请在微信内置浏览器中打开后进行微信零钱提现',
};

export function WithdrawListHeader({ displayGiftMoney, source, canWithdraw, ...form }: WithdrawListHeaderProps) {
  return (
    <View style={styles.header}>
      <BalanceCard summary={form.summary} displayGiftMoney={displayGiftMoney} />
      <Dark.Card title="提现申请">
        {canWithdraw ? (
          <WithdrawForm {...form} />
        ) : (
          <View style={look.row}>
            <MaterialCommunityIcons name="wechat" size={24} color="#3DD37B" />
            <Text style={[look.text, look.texts]}>{ELSEWHERE[source]}</Text>
          </View>
        )}
      </Dark.Card>
      <Dark.Heading text="提现记录" />
    </View>
  );
}

function BalanceCard({ summary, displayGiftMoney }: BalanceProps) {
  const { gift_tixian_name: coinName, tixian_shouxufei: fee } = summary;
  const figures = { 总收入: summary.zong_money, 冻结: summary.freezeMoney, 已提现: summary.yitixian };
  return (
    <LinearGradient colors={['#5A31D6', '#251B66']} start={{ x: 0, y: 0 }} end={{ x: 1, y: 1 }} style={styles.balance}>
      <View style={look.row}>
        <View style={look.texts}>
          <Text style={look.text}>{`可提现${coinName}`}</Text>
          <View style={styles.amountLine}>
            <FittedText style={styles.amount}>{formatAmount(displayGiftMoney)}</FittedText>
            <Text style={styles.coinName}>{coinName}</Text>
          </View>
          <Dark.Button
            look="word"
            label="收益明细 ›"
            accessibilityLabel="查看收益明细"
            style={styles.link}
            onPress={() => openRoute({ pathname: '/me/invite-recharge-rewards', params: { title: '收益明细' } })}
          />
        </View>
        <Image
          accessibilityLabel=""
          source={require('@/assets/images/coin.png')}
          contentFit="contain"
          style={styles.coin}
        />
      </View>
      <View style={styles.figures}>
        {Object.entries(figures).map(([label, value], place) => (
          <View key={label} style={[styles.figure, place > 0 && styles.divided]}>
            <Text style={[look.note, styles.soft]}>{label}</Text>
            <FittedText style={look.title}>{value}</FittedText>
          </View>
        ))}
      </View>
      <Text style={[look.note, styles.soft]}>
        {`兑换比例 ${summary.gift_tixian_bili}:1元${Number(fee) > 0 ? `，平台手续费 ${fee}%` : ''}`}
      </Text>
    </LinearGradient>
  );
}

function WithdrawForm({ summary, tiMoney, submitting, onChangeTiMoney, onSubmit }: FormProps) {
  return (
    <>
      <Text style={look.note}>仅支持微信零钱提现，提交后等待后台审核</Text>
      <Dark.Field
        value={tiMoney}
        inputMode="decimal"
        placeholder={`请输入提现数量（${summary.gift_tixian_name}）`}
        onChangeText={onChangeTiMoney}
      />
      <Dark.Button
        label="提交申请"
        busy={submitting}
        disabled={submitting || !(Number(tiMoney) >= MIN_WITHDRAW_AMOUNT)}
        onPress={onSubmit}
      />
    </>
  );
}

const DIVIDER = 'rgba(255, 255, 255, 0.16)';

const styles = StyleSheet.create({
  header: { gap: 12, paddingBottom: 10 },
  balance: { gap: 14, padding: 18, borderRadius: 20 },
  amountLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  amount: { flexShrink: 1, color: '#FFFFFF', fontSize: 34, lineHeight: 42, fontWeight: '900' },
  coinName: {
    flexShrink: 0,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: DIVIDER,
    color: Dark.skin.text,
    fontSize: 11,
    lineHeight: 20,
  },
  link: { alignSelf: 'flex-start' },
  coin: { width: 72, height: 72 },
  figures: { flexDirection: 'row', paddingTop: 14, borderTopWidth: 1, borderColor: DIVIDER },
  figure: { flex: 1, minWidth: 0, alignItems: 'center', gap: 2, paddingHorizontal: 4 },
  divided: { borderLeftWidth: 1, borderColor: DIVIDER },
  soft: { color: '#D3C8FA' },
});
