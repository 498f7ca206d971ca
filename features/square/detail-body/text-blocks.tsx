import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { MaterialIconName } from '@/ui/icon-names';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { Square, SquareColors, squareStyles } from '../pieces/look';
import type { SquareGoods } from '../records';
import { copySquareDetailValue, openSquareExternalUrl } from './outside';

export function DetailTextBlocks({ item }: { item: SquareGoods }) {
  const { content, webbody, linkbody, cloudbody, cloudbodypass } = item;
  return (
    <>
      {content !== '' && <Text style={squareStyles.body}>{content}</Text>}
      <LinkBox glyph="web" title="外部网页" value={webbody} />
      <LinkBox glyph="link-variant" title="超链接" value={linkbody} />
      <ValueBox glyph="cloud-outline" title="网盘地址" value={cloudbody}>
        <BoxButton label="复制地址" onPress={() => copySquareDetailValue(cloudbody)} />
        {cloudbodypass !== '' && <BoxButton label="复制密码" onPress={() => copySquareDetailValue(cloudbodypass)} />}
      </ValueBox>
    </>
  );
}

type BoxProps = { glyph: MaterialIconName; title: string; value: string };

const LinkBox = (box: BoxProps) => (
  <ValueBox {...box}>
    <BoxButton label="打开" onPress={() => openSquareExternalUrl(box.value)} />
    <BoxButton label="复制" onPress={() => copySquareDetailValue(box.value)} />
  </ValueBox>
);

function ValueBox({ glyph, title, value, children }: BoxProps & { children: ReactNode }) {
  if (!value) return null;
  return (
    <View style={styles.box}>
      <View style={styles.line}>
        <MaterialCommunityIcons name={glyph} size={18} color={SquareColors.accent} />
        <Text style={styles.title}>{title}</Text>
      </View>
      <Text selectable style={styles.value}>
        {value}
      </Text>
      <View style={styles.line}>{children}</View>
    </View>
  );
}

const BoxButton = (props: { label: string; onPress: () => void }) => <Square.Button isSmall look="soft" {...props} />;

const styles = StyleSheet.create({
  box: { gap: 8, padding: 12, borderRadius: 12, backgroundColor: SquareColors.inset },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: { ...TEXT.body, color: SquareColors.text, fontWeight: '700' },
  value: { ...TEXT.small, color: '#4B5BC4' },
});
