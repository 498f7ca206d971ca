import Ionicons from '@expo/vector-icons/Ionicons';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View, useWindowDimensions } from 'react-native';

import { errorText } from '@/core/errors';
import { lastFailure, runningStep } from '@/core/loading/loader';
import { useLoader } from '@/core/loading/use-loader';
import { Text } from '@/ui/text';

import { getMallExpressCompanies } from '../api';
import { MallSheet } from '../kit/sheet';
import { MallRetryRow } from '../kit/states';
import { MALL_COLORS } from '../kit/tokens';
import type { MallExpressCompany } from '../shipments';
import { Field, Reading, shared } from './pieces';
import { OTHER_CARRIER, findCarriers } from './waybill';

export function useCarrierPicker() {
  const [load, loader] = useLoader<MallExpressCompany[]>();
  const [isOpen, setIsOpen] = useState(false);
  const [search, setSearch] = useState('');
  const height = useWindowDimensions().height * 0.7;
  const loadExpressCompanies = () => void loader.load('refresh', getMallExpressCompanies);

  function openCompanyPicker() {
    setSearch('');
    setIsOpen(true);
    loadExpressCompanies();
  }

  return {
    load,
    height,
    isOpen,
    search,
    setSearch,
    loadExpressCompanies,
    openCompanyPicker,
    close: () => setIsOpen(false),
  };
}

type CompanyPickerOptions = {
  picker: ReturnType<typeof useCarrierPicker>;
  chosen: MallExpressCompany | null;
  onChoose: (carrier: MallExpressCompany) => void;
};

export function renderCompanyPicker({ picker, chosen, onChoose }: CompanyPickerOptions) {
  const { load, search, height } = picker;
  const found = findCarriers(load.is === 'ready' ? load.data : [], search);
  const isLoading = !!runningStep(load);
  const failure = lastFailure(load);
  const nothing = search ? '没有匹配的承运公司' : failure ? '承运公司列表暂不可用' : '暂无已接入的承运公司';

  const row = (carrier: MallExpressCompany) => (
    <CarrierRow
      key={carrier.code}
      carrier={carrier}
      isChosen={carrier.code === chosen?.code}
      onPress={() => {
        onChoose(carrier);
        picker.close();
      }}
    />
  );

  return (
    <MallSheet
      visible={picker.isOpen}
      title="选择退货承运公司"
      closeAccessibilityLabel="关闭承运公司选择"
      contentStyle={{ height }}
      onClose={picker.close}
    >
      <Field
        accessibilityLabel="搜索退货承运公司"
        placeholder="搜索承运公司"
        autoCapitalize="none"
        value={search}
        onChangeText={picker.setSearch}
      />
      {failure && (
        <MallRetryRow
          text={`${errorText(failure.error, '承运公司加载失败，请重试')}；可重试或明确选择其他承运`}
          retryLabel="重试加载承运公司"
          onRetry={picker.loadExpressCompanies}
        />
      )}
      <ScrollView keyboardShouldPersistTaps="handled" style={shared.grow}>
        {found.map(row)}
        {found.length === 0 && !isLoading && <Text style={[shared.label, styles.nothing]}>{nothing}</Text>}
      </ScrollView>
      {/* Below the rows: they must not move under a finger when the new list arrives. */}
      {isLoading && <Reading text="正在加载承运公司" />}
      <View style={styles.other}>{row(OTHER_CARRIER)}</View>
    </MallSheet>
  );
}

type CarrierRowProps = { carrier: MallExpressCompany; isChosen: boolean; onPress: () => void };

function CarrierRow({ carrier, isChosen, onPress }: CarrierRowProps) {
  return (
    <Pressable accessibilityRole="radio" aria-checked={isChosen} style={[shared.row, styles.carrier]} onPress={onPress}>
      <View style={shared.grow}>
        <Text numberOfLines={1} style={shared.subtitle}>
          {carrier.name}
        </Text>
        <Text style={shared.hint}>{carrier.code ? '支持轨迹查询' : '手工登记，不支持轨迹查询'}</Text>
      </View>
      {isChosen && <Ionicons name="checkmark" size={20} color={MALL_COLORS.primary} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  nothing: { paddingVertical: 48, textAlign: 'center' },
  carrier: { paddingVertical: 10, paddingHorizontal: 12 },
  other: { borderRadius: 12, backgroundColor: MALL_COLORS.background },
});
