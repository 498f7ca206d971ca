import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { StyleSheet, View } from 'react-native';

import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { formatSquareDate } from '../formats';
import { PlainAvatar } from '../pieces/avatar';
import { SquareColors, squareStyles } from '../pieces/look';
import type { SquareGoods, SquareRedPacketClaim } from '../records';
import { PACKET_RED, RedEnvelope, useEnvelope } from './red-envelope';

export type SquareRedPacketProps = {
  item: SquareGoods;
  /** Missing until they have been read. */
  claims: SquareRedPacketClaim[] | undefined;
  lingTotal: string | null;
  moneyName: string;
  openingRedPacket: boolean;
  /** Resolves with the amount won, or with null when there is nothing to show. */
  onOpenRedPacket: () => Promise<string | null>;
};

export function SquareRedPacket(props: SquareRedPacketProps) {
  const { item, claims, lingTotal, moneyName, openingRedPacket, onOpenRedPacket } = props;
  const envelope = useEnvelope(onOpenRedPacket);
  if (!item.hongbaobody) return null;
  return (
    <View style={styles.card}>
      <View style={styles.line}>
        <MaterialCommunityIcons name="gift-outline" size={20} color={PACKET_RED} />
        <Text style={styles.summary}>{`作者赠送 ${moneyName}${item.hongbaobody} 个，${item.hongbaonum} 人可领取`}</Text>
      </View>
      <Press
        accessibilityLabel="领取红包"
        disabled={openingRedPacket}
        style={[styles.line, styles.open]}
        onPress={envelope.show}
      >
        <MaterialCommunityIcons name="gift" size={18} color="#FFFFFF" />
        <Text style={styles.openText}>{`领取${moneyName}红包`}</Text>
      </Press>
      <View style={[styles.line, styles.claimsHead]}>
        <Text style={[styles.strong, styles.fill]}>领取记录</Text>
        {lingTotal !== null && <Text style={squareStyles.small}>{`已领取 ${lingTotal} ${moneyName}`}</Text>}
      </View>
      {claims?.length === 0 && <Text style={[squareStyles.small, styles.none]}>暂无领取记录</Text>}
      {claims?.map((claim, position) => (
        <View key={position} style={styles.line}>
          <PlainAvatar source={claim.avatar} size={30} />
          <View style={styles.fill}>
            <Text numberOfLines={1} style={styles.strong}>
              {claim.nickname}
            </Text>
            <Text style={squareStyles.small}>{formatSquareDate(claim.create_time)}</Text>
          </View>
          <Text style={[styles.strong, styles.won]}>{`${claim.money} ${moneyName}`}</Text>
        </View>
      ))}
      <RedEnvelope envelope={envelope} item={item} moneyName={moneyName} isOpening={openingRedPacket} />
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 12, borderWidth: 1, borderColor: '#F8D9D6', borderRadius: 12, backgroundColor: '#FFF6F4' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  fill: { flex: 1 },
  summary: { ...TEXT.body, flex: 1, color: '#9E2B25', fontWeight: '700' },
  open: { height: 40, alignSelf: 'center', paddingHorizontal: 22, borderRadius: 20, backgroundColor: PACKET_RED },
  openText: { ...TEXT.body, color: '#FFFFFF', fontWeight: '700' },
  claimsHead: { paddingTop: 10, borderTopWidth: 1, borderTopColor: '#F8D9D6' },
  strong: { ...TEXT.small, color: SquareColors.text, fontWeight: '700' },
  none: { paddingVertical: 4, textAlign: 'center' },
  won: { color: PACKET_RED },
});
