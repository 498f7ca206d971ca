import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { Picture } from '@/ui/media/picture';
import { AppBottomDrawer } from '@/ui/overlay/bottom-drawer';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { VoiceRoomOption } from '../replies';
import { Form } from './form-pieces';

const { skin } = Form;

type ChoiceProps = {
  options: VoiceRoomOption[];
  selected: VoiceRoomOption | undefined;
  isLoading: boolean;
  onSelect: (option: VoiceRoomOption) => void;
};

/** A box with the chosen type, and the sheet that it opens. */
export function TypeChoice({ options, selected, isLoading, onSelect }: ChoiceProps) {
  const [isOpen, setIsOpen] = useState(false);
  const text = selected?.title ?? (isLoading ? '加载中' : '暂无可选类别');
  return (
    <>
      <Press
        accessibilityLabel={`房间类别：${text}`}
        disabled={options.length === 0}
        style={[styles.row, styles.box]}
        onPress={() => setIsOpen(true)}
      >
        <Text numberOfLines={1} style={[styles.type, !selected && styles.muted]}>
          {text}
        </Text>
        <MaterialCommunityIcons name="chevron-down" size={20} color={skin.muted} />
      </Press>
      <AppBottomDrawer visible={isOpen} title="选择房间类别" maxHeight="62%" onClose={() => setIsOpen(false)}>
        <ScrollView accessibilityRole="radiogroup">
          {options.map((option, index) => (
            <Press
              key={index}
              accessibilityRole="radio"
              accessibilityLabel={option.title}
              aria-checked={option === selected}
              style={[styles.row, option === selected && styles.selectedRow]}
              onPress={() => {
                onSelect(option);
                setIsOpen(false);
              }}
            >
              <Text style={styles.type}>{option.title}</Text>
              {option === selected && <MaterialCommunityIcons name="check" size={20} color={skin.onSoft} />}
            </Press>
          ))}
        </ScrollView>
      </AppBottomDrawer>
    </>
  );
}

export function BackgroundChoice({ options, selected, isLoading, onSelect }: ChoiceProps) {
  if (isLoading) return <Form.Wait />;
  if (options.length === 0) return <Text style={[styles.caption, styles.muted]}>暂无可选房间背景</Text>;
  return (
    <View accessibilityRole="radiogroup" style={styles.grid}>
      {options.map((option, index) => {
        const title = option.title || '语音房背景';
        return (
          <Press
            key={index}
            accessibilityRole="radio"
            accessibilityLabel={title}
            aria-checked={option === selected}
            style={styles.background}
            onPress={() => onSelect(option)}
          >
            <Picture
              source={option.image}
              standIn={<MaterialCommunityIcons name="image-outline" size={28} color={skin.muted} />}
              style={styles.picture}
            />
            <Text numberOfLines={1} style={styles.caption}>
              {title}
            </Text>
            <View style={[StyleSheet.absoluteFill, styles.rim, option === selected && styles.selectedRim]}>
              {option === selected && (
                <View style={styles.check}>
                  <MaterialCommunityIcons name="check" size={15} color={skin.onMain} />
                </View>
              )}
            </View>
          </Press>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, borderRadius: 12 },
  box: { borderWidth: 1, borderColor: skin.line, backgroundColor: skin.inset },
  selectedRow: { backgroundColor: skin.soft },
  type: { ...TEXT.label, flex: 1, color: skin.text },
  muted: { color: skin.muted },
  grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 12 },
  background: { width: '48%', overflow: 'hidden', borderRadius: 12, backgroundColor: skin.inset },
  picture: { width: '100%', aspectRatio: 1.18 },
  caption: { ...TEXT.small, padding: 7, color: skin.text, textAlign: 'center' },
  // Laid over the item, so that a thicker one moves nothing.
  rim: { padding: 6, borderWidth: 1, borderColor: skin.line, borderRadius: 12 },
  selectedRim: { borderWidth: 2, borderColor: skin.onSoft },
  check: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: '#8B4DFF',
  },
});
