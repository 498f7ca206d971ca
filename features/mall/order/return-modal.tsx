import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { preloadPicker } from '@/core/platform/pick-picture';
import { useStore } from '@/core/store';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MallSheet } from '../kit/sheet';
import { MALL_COLORS, Mall, look } from '../kit/tokens';
import type { OrderPage } from './order-page';
import { evidencePicture } from './pieces';
import { MALL_RETURN_EVIDENCE_LIMIT, type ReturnRequest } from './return-request';

const REASON_TYPES = [
  { value: 'quality', title: '质量问题' },
  { value: 'other', title: '其他原因' },
] as const;

export function ReturnModal({ page, request }: { page: OrderPage; request: ReturnRequest }) {
  const isSending = useStore(page.deeds).running === 'returning';
  const { isOpen, reasonType, reason, evidence, isUploading, error } = useStore(request);
  useEffect(() => {
    if (isOpen) preloadPicker();
  }, [isOpen]);

  return (
    <MallSheet visible={isOpen} title="申请整单退货退款" closeAccessibilityLabel="关闭退货申请" onClose={request.close}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        <Text style={look.strong}>退货原因</Text>
        <View accessibilityRole="radiogroup" style={look.row}>
          {REASON_TYPES.map(({ value, title }) => (
            <Press
              key={value}
              accessibilityRole="radio"
              aria-checked={value === reasonType}
              style={[styles.chip, value === reasonType && styles.chosenChip]}
              onPress={() => request.edit({ reasonType: value })}
            >
              <Text style={value === reasonType ? look.link : look.note}>{title}</Text>
            </Press>
          ))}
        </View>
        <Mall.Field
          multiline
          label="原因说明"
          accessibilityLabel="退货原因说明"
          placeholder="请说明退货原因，最多 500 字"
          maxLength={500}
          value={reason}
          onChangeText={(text) => request.edit({ reason: text })}
        />
        <View style={look.row}>
          <View style={look.fill}>
            <Text style={look.strong}>凭证图片（选填）</Text>
            <Text style={look.note}>最多 {MALL_RETURN_EVIDENCE_LIMIT} 张</Text>
          </View>
          <MallButton
            variant="secondary"
            icon="image-outline"
            title="添加图片"
            busy={isUploading && '上传中'}
            disabled={evidence.length >= MALL_RETURN_EVIDENCE_LIMIT}
            onPress={request.chooseReturnEvidence}
          />
        </View>
        {evidence.length > 0 && (
          <View style={look.row}>
            {evidence.map((picture, place) => (
              <View key={place}>
                <Image source={picture.uri} style={evidencePicture} />
                <Press
                  accessibilityLabel="移除凭证图片"
                  hitSlop={8}
                  style={styles.remove}
                  onPress={() => request.removeEvidence(picture)}
                >
                  <Ionicons name="close" size={14} color={MALL_COLORS.surface} />
                </Press>
              </View>
            ))}
          </View>
        )}
        <Text style={look.note}>平台审核并验收后原路退款。寄回运费由买家承担。</Text>
      </ScrollView>
      <Mall.ErrorLine text={error} />
      <MallButton
        title="提交退货退款申请"
        busy={isSending && '提交中…'}
        disabled={isUploading}
        onPress={request.submitReturnRequest}
      />
    </MallSheet>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12 },
  chip: { paddingVertical: 9, paddingHorizontal: 18, borderWidth: 1, borderColor: MALL_COLORS.line, borderRadius: 20 },
  chosenChip: { borderColor: MALL_COLORS.primary, backgroundColor: MALL_COLORS.primarySoft },
  remove: {
    position: 'absolute',
    top: 3,
    right: 3,
    padding: 4,
    borderRadius: 11,
    backgroundColor: 'rgba(40, 22, 79, 0.72)',
  },
});
