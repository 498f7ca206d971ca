/*
 * Shows HTML of the service in a frame, or a short notice when there is none. The page's code is
 * loaded on demand, and the page is mounted once the frame has been measured; the same waiting box
 * covers both delays, so that the layout doesn't jump between them.
 */
import { Suspense } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { lazyView } from '../lazy-view';
import { Text } from '../text';
import { TEXT } from '../text-sizes';
import { TournamentColors } from '../tokens';
import { RichTextError } from './error-text';
import { useFrameWidth } from './frame-width';
import { normalizeRichTextHtml } from './html-text';
import { WAITING_HEIGHT, Waiting } from './waiting';

type AppRichTextProps = {
  /** HTML or plain text, as the service sent it. */
  html?: string | null;
  emptyText?: string;
  contentWidth?: number;
  isDark?: boolean;
  style?: StyleProp<ViewStyle>;
};

const RichTextPage = lazyView(
  async () => (await import('./page')).RichTextPage,
  () => <RichTextError text="富文本加载失败" />,
);

/** HTML of the service, as tall as its content: it belongs into the scroll view of its screen. */
export function AppRichText(props: AppRichTextProps) {
  const { html, emptyText = '暂无内容', contentWidth = '100%', isDark = false, style } = props;
  const { frameWidth, measure } = useFrameWidth();
  const text = normalizeRichTextHtml(html);
  // Markup without words, such as an empty paragraph, isn't empty here and still gets a page.
  if (!text) return <Text style={[styles.empty, isDark && styles.darkEmpty, style]}>{emptyText}</Text>;

  const loading = (
    <View style={styles.loading}>
      <Waiting />
    </View>
  );
  // A change of either width mounts the page anew, to be loaded and measured for it: turning a
  // phone may lead from `358/100%` to `700/100%`.
  const key = `${frameWidth}/${contentWidth}`;
  // The frame itself is measured, not the page, since the page isn't there until a width is known.
  return (
    <View style={[styles.frame, isDark && styles.darkFrame, style]} onLayout={measure}>
      <Suspense fallback={loading}>
        {frameWidth ? <RichTextPage key={key} html={text} isDark={isDark} width={contentWidth} /> : loading}
      </Suspense>
    </View>
  );
}

/**
 * Shared by the frame and the empty notice, so that both look alike on a dark screen.
 */
const darkBox: ViewStyle = {
  padding: 12,
  borderRadius: 8,
  borderWidth: 1,
  borderColor: 'rgba(139, 92, 246, 0.35)',
  backgroundColor: '#06102D',
};

const styles = StyleSheet.create({
  frame: { width: '100%', overflow: 'hidden', borderRadius: 8, backgroundColor: '#FFFFFF' },
  darkFrame: darkBox,
  loading: { height: WAITING_HEIGHT },
  empty: { ...TEXT.body, color: TournamentColors.textMuted },
  darkEmpty: { ...darkBox, color: '#F5F3FA' },
});
