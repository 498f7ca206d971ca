import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { preloadPicker } from '@/core/platform/pick-picture';
import { useStore } from '@/core/store';
import { Text } from '@/ui/text';

import { MallButton } from '../kit/button';
import { MallSheet } from '../kit/sheet';
import { MALL_COLORS } from '../kit/tokens';
import { Field, Warning, shared } from './pieces';
import { MALL_RETURN_EVIDENCE_LIMIT, type ReturnRequest } from './return-request';

const REASON_TYPES = [
  { value: 'quality', title: '质量问题' },
  { value: 'other', title: '其他原因' },
] as const;

export function ReturnModal({ request, isSending }: { request: ReturnRequest; isSending: boolean }) {
  const { isOpen, reasonType, reason, evidence, isUploading, error } = useStore(request);
  useEffect(() => {
    if (isOpen) preloadPicker();
  }, [isOpen]);

  return (
    <MallSheet visible={isOpen} title="申请整单退货退款" closeAccessibilityLabel="关闭退货申请" onClose={request.close}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={shared.stack}>
        <Text style={shared.subtitle}>退货原因</Text>
        <View accessibilityRole="radiogroup" style={shared.row}>
          {REASON_TYPES.map(({ value, title }) => (
            <Pressable
              key={value}
              accessibilityRole="radio"
              aria-checked={value === reasonType}
              style={[styles.chip, value === reasonType && styles.chosenChip]}
              onPress={() => request.edit({ reasonType: value })}
            >
              <Text style={value === reasonType ? shared.link : shared.hint}>{title}</Text>
            </Pressable>
          ))}
        </View>
        <Text style={shared.subtitle}>原因说明</Text>
        <Field
          multiline
          accessibilityLabel="退货原因说明"
          placeholder="请说明退货原因，最多 500 字"
          maxLength={500}
          value={reason}
          style={styles.reason}
          onChangeText={(text) => request.edit({ reason: text })}
        />
        <View style={shared.row}>
          <View style={shared.grow}>
            <Text style={shared.subtitle}>凭证图片（选填）</Text>
            <Text style={shared.hint}>最多 {MALL_RETURN_EVIDENCE_LIMIT} 张</Text>
          </View>
          <MallButton
            variant="secondary"
            icon={isUploading ? 'hourglass-outline' : 'image-outline'}
            title={isUploading ? '上传中' : '添加图片'}
            disabled={isUploading || evidence.length >= MALL_RETURN_EVIDENCE_LIMIT}
            onPress={request.chooseReturnEvidence}
          />
        </View>
        {evidence.length > 0 && (
          <View style={shared.row}>
            {evidence.map((picture, place) => (
              <View key={place}>
                <Image accessibilityLabel="" source={picture.uri} style={shared.thumbnail} />
                <Pressable
                  accessibilityRole="button"
                  accessibilityLabel="移除凭证图片"
                  hitSlop={8}
                  style={styles.remove}
                  onPress={() => request.removeEvidence(picture)}
                >
                  <Ionicons name="close" size={14} color={MALL_COLORS.surface} />
                </Pressable>
              </View>
            ))}
          </View>
        )}
        <Text style={shared.hint}>平台审核并验收后原路退款。寄回运费由买家承担。</Text>
      </ScrollView>
      {!!error && <Warning>{error}</Warning>}
      <MallButton
        title={isSending ? '提交中…' : '提交退货退款申请'}
        disabled={isSending || isUploading}
        onPress={request.submitReturnRequest}
      />
    </MallSheet>
  );
}

const styles = StyleSheet.create({
  chip: { paddingVertical: 9, paddingHorizontal: 18, borderWidth: 1, borderColor: MALL_COLORS.line, borderRadius: 20 },
  chosenChip: { borderColor: MALL_COLORS.primary, backgroundColor: MALL_COLORS.primarySoft },
  reason: { height: 108, textAlignVertical: 'top' },
  remove: {
    position: 'absolute',
    top: 3,
    right: 3,
    padding: 4,
    borderRadius: 11,
    backgroundColor: 'rgba(40, 22, 79, 0.72)',
  },
});
