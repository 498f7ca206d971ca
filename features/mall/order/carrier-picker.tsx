import Ionicons from '@expo/vector-icons/Ionicons';
import { useCallback, useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { type Load, failureText, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { getMallExpressCompanies } from '../api';
import { MallSheet } from '../kit/sheet';
import { MallRetryRow } from '../kit/states';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { MallExpressCompany } from '../shipments';
import { OTHER_CARRIER, findCarriers } from './waybill';

type CarriersProps = { chosen: MallExpressCompany | null; onChoose: (carrier: MallExpressCompany) => void };

type CompanyPickerProps = CarriersProps & { visible: boolean; onClose: () => void };

export function CompanyPicker({ visible, onClose, ...carriers }: CompanyPickerProps) {
  const [load, loader] = useLoader<MallExpressCompany[]>();
  const height = useWindowDimensions().height * 0.7;
  const loadExpressCompanies = useCallback(() => void loader.load('refresh', getMallExpressCompanies), [loader]);
  useEffect(() => {
    if (visible) loadExpressCompanies();
  }, [visible, loadExpressCompanies]);

  return (
    <MallSheet
      visible={visible}
      title="选择退货承运公司"
      closeAccessibilityLabel="关闭承运公司选择"
      contentStyle={{ height }}
      onClose={onClose}
    >
      <Carriers load={load} onRetry={loadExpressCompanies} {...carriers} />
    </MallSheet>
  );
}

function Carriers({
  load,
  chosen,
  onChoose,
  onRetry,
}: CarriersProps & { load: Load<MallExpressCompany[]>; onRetry: () => void }) {
  const [search, setSearch] = useState('');
  const found = findCarriers(load.is === 'ready' ? load.data : [], search);
  const isLoading = !!runningStep(load);
  const failure = failureText(load, '承运公司加载失败，请重试');
  const nothing = search ? '没有匹配的承运公司' : failure ? '承运公司列表暂不可用' : '暂无已接入的承运公司';

  const row = (carrier: MallExpressCompany) => (
    <CarrierRow
      key={carrier.code}
      carrier={carrier}
      isChosen={carrier.code === chosen?.code}
      onPress={() => onChoose(carrier)}
    />
  );

  return (
    <>
      <Mall.Field
        accessibilityLabel="搜索退货承运公司"
        placeholder="搜索承运公司"
        autoCapitalize="none"
        value={search}
        onChangeText={setSearch}
      />
      {!!failure && (
        <MallRetryRow text={`${failure}；可重试或明确选择其他承运`} retryLabel="重试加载承运公司" onRetry={onRetry} />
      )}
      <ScrollView keyboardShouldPersistTaps="handled" style={look.fill}>
        {found.map(row)}
        {found.length === 0 && !isLoading && <Text style={[look.label, styles.nothing]}>{nothing}</Text>}
      </ScrollView>
      {/* Below the rows: they must not move under a finger when the new list arrives. */}
      {isLoading && <Mall.Wait text="正在加载承运公司" />}
      <View style={styles.other}>{row(OTHER_CARRIER)}</View>
    </>
  );
}

type CarrierRowProps = { carrier: MallExpressCompany; isChosen: boolean; onPress: () => void };

function CarrierRow({ carrier, isChosen, onPress }: CarrierRowProps) {
  return (
    <Press accessibilityRole="radio" aria-checked={isChosen} style={[look.row, styles.carrier]} onPress={onPress}>
      <View style={look.fill}>
        <Text numberOfLines={1} style={look.strong}>
          {carrier.name}
        </Text>
        <Text style={look.note}>{carrier.code ? '支持轨迹查询' : '手工登记，不支持轨迹查询'}</Text>
      </View>
      {isChosen && <Ionicons name="checkmark" size={20} color={MALL_COLORS.primary} />}
    </Press>
  );
}

const styles = StyleSheet.create({
  nothing: { paddingVertical: 48, textAlign: 'center' },
  carrier: { paddingVertical: 10, paddingHorizontal: 12 },
  other: { borderRadius: 12, backgroundColor: MALL_COLORS.background },
});
