import { openBrowserAsync } from 'expo-web-browser';
import { type ReactElement, useState } from 'react';
import { type DimensionValue, View } from 'react-native';

import { getApiBaseUrl } from '@/core/api/environment';
import { randomUuid } from '@/core/platform/random-uuid';

import { resolveSafeRichTextImageUrl, resolveSafeRichTextLinkUrl } from '../media-source';
import { parseRichTextMessage } from './bridge-messages';
import { RichTextError } from './error-text';
import { buildRichTextDocument } from './page-document';
import { RichTextWebView } from './web-view';

type RichTextPageProps = {
  html: string;
  isDark: boolean;
  width: DimensionValue;
  /** A document is laid out for one width of its frame; another one takes a new document. */
  frameWidth: number;
};

/**
 * A new document keeps the height of the one before it. Shrinking first would take the scroll bar
 * from a browser's window, which changes the width, which takes a new document, and so on.
 */
export function RichTextPage({ frameWidth, ...props }: RichTextPageProps) {
  const [height, setHeight] = useState(320);
  const key = `${frameWidth}/${props.width}/${props.isDark}`;
  return <LoadedDocument key={key} {...props} height={height} onHeight={setHeight} />;
}

type LoadedDocumentProps = Omit<RichTextPageProps, 'frameWidth'> & {
  height: number;
  onHeight: (height: number) => void;
};

function LoadedDocument({ html, isDark, width, height, onHeight }: LoadedDocumentProps) {
  const baseUrl = getApiBaseUrl();
  const [documentId] = useState(randomUuid);
  const [page] = useState(() => buildRichTextDocument(html, { baseUrl, isDark, documentId }));
  const [error, setError] = useState('');
  const [preview, setPreview] = useState<ReactElement | null>(null);

  const openLink = async (address: string) => {
    const url = resolveSafeRichTextLinkUrl(address, baseUrl);
    // The opened page must not get hold of this one.
    if (url) await openBrowserAsync(url, { windowFeatures: { noopener: true } });
  };

  const openImage = async (address: string) => {
    const imageUrl = resolveSafeRichTextImageUrl(address, baseUrl);
    if (!imageUrl) return;
    const { ImagePreviewModal } = await import('../image-preview');
    setPreview(<ImagePreviewModal imageUrl={imageUrl} onClose={() => setPreview(null)} />);
  };

  const receive = (data: unknown) => {
    const message = parseRichTextMessage(data, documentId);
    if (message?.type === 'height') onHeight(message.value);
    if (message?.type === 'link') openLink(message.value).catch(() => {});
    if (message?.type === 'image') openImage(message.value).catch(() => {});
    if (message?.type === 'status' && message.value.startsWith('bridge-error:')) setError('富文本渲染失败');
  };

  if (error) return <RichTextError text={error} />;
  return (
    <View style={{ width, height }}>
      <RichTextWebView page={page} onMessage={receive} onError={() => setError('富文本加载失败')} />
      {preview}
    </View>
  );
}
