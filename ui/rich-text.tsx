import { Suspense, lazy } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { RichTextError } from './rich-text/error-text';
import { useFrameWidth } from './rich-text/frame-width';
import { normalizeRichTextHtml } from './rich-text/html-text';
import { Text } from './text';
import { TournamentColors } from './tokens';

type AppRichTextProps = {
  /** HTML or plain text, as the service sent it. */
  html?: string | null;
  emptyText?: string;
  contentWidth?: number;
  isDark?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A text that comes while the network is away must not spoil the next one: that one loads anew. */
function loadPage() {
  return lazy(async () => {
    try {
      return { default: (await import('./rich-text/page')).RichTextPage };
    } catch {
      RichTextPage = loadPage();
      return { default: () => <RichTextError text="富文本加载失败" /> };
    }
  });
}

let RichTextPage = loadPage();

/** HTML of the service, as tall as its content: it belongs into the scroll view of its screen. */
export function AppRichText(props: AppRichTextProps) {
  const { html, emptyText = '暂无内容', contentWidth = '100%', isDark = false, style } = props;
  const { frameWidth, measure } = useFrameWidth();
  const frame = [styles.frame, isDark && styles.darkFrame, style];
  const text = normalizeRichTextHtml(html);
  if (!text) {
    return <Text style={[styles.empty, isDark && [styles.darkFrame, styles.darkEmpty], style]}>{emptyText}</Text>;
  }
  return (
    <View style={frame} onLayout={measure}>
      <Suspense fallback={<View style={styles.loading} />}>
        {frameWidth > 0 && (
          <RichTextPage key={`${frameWidth}/${contentWidth}`} html={text} isDark={isDark} width={contentWidth} />
        )}
      </Suspense>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%', overflow: 'hidden', borderRadius: 8, backgroundColor: '#FFFFFF' },
  darkFrame: {
    padding: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: 'rgba(139, 92, 246, 0.35)',
    backgroundColor: '#06102D',
  },
  loading: { height: 320 },
  empty: { color: TournamentColors.textMuted, fontSize: 14, lineHeight: 22 },
  darkEmpty: { color: '#F5F3FA' },
});
