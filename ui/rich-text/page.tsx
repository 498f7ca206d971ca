/*
 * Shows a text as a document in a web view that grows to the height the document reports.
 * `RichTextPage` builds the document under a fresh id, which is also the key of `LoadedPage`: a
 * new text, theme or base address thus starts without the height, error or preview of the last
 * one. Messages then come in through `receive`, which heeds those that carry the id of its own
 * document.
 */
import { useMemo, useState } from 'react';
import { type DimensionValue, View } from 'react-native';

import { getApiBaseUrl } from '@/core/api/environment';
import { randomUuid } from '@/core/platform/random-uuid';

import { ImagePreviewModal } from '../media/image-preview';
import { resolveSafeRichTextImageUrl, resolveSafeRichTextLinkUrl } from '../media/media-source';
import { openWebPage } from '../open-web-page';
import { parseRichTextMessage } from './bridge-messages';
import { RichTextError } from './error-text';
import { buildRichTextDocument } from './page-document';
import { WAITING_HEIGHT, Waiting } from './waiting';
import { RichTextWebView } from './web-view';

type RichTextPageProps = { html: string; isDark: boolean; width: DimensionValue };

export function RichTextPage({ html, isDark, width }: RichTextPageProps) {
  const baseUrl = getApiBaseUrl();
  // Without the memo each render would make a new id, and so mount and load the page again.
  const { documentId, page } = useMemo(() => {
    const documentId = randomUuid();
    return { documentId, page: buildRichTextDocument(html, { baseUrl, isDark, documentId }) };
  }, [baseUrl, html, isDark]);
  return <LoadedPage key={documentId} documentId={documentId} page={page} baseUrl={baseUrl} width={width} />;
}

type LoadedPageProps = { documentId: string; page: string; baseUrl: string; width: DimensionValue };

function LoadedPage({ documentId, page, baseUrl, width }: LoadedPageProps) {
  const [height, setHeight] = useState<number>();
  const [error, setError] = useState('');
  const [previewedImage, setPreviewedImage] = useState('');

  // Addresses from the page are resolved anew here. A refused one becomes an empty text, which
  // opens nothing.
  const receive = (data: unknown) => {
    const message = parseRichTextMessage(data, documentId);
    if (message?.type === 'height') setHeight(message.value);
    if (message?.type === 'link') openWebPage(resolveSafeRichTextLinkUrl(message.value, baseUrl)).catch(() => {});
    if (message?.type === 'image') setPreviewedImage(resolveSafeRichTextImageUrl(message.value, baseUrl));
    if (message?.type === 'status' && message.value.startsWith('bridge-error:')) setError('富文本渲染失败');
  };

  // Nothing clears the error: the web view comes back with the next document id.
  if (error) return <RichTextError text={error} />;
  // The web view is mounted at the waiting height from the start, since it has to load before it
  // can report its own.
  return (
    <View style={{ width, height: height ?? WAITING_HEIGHT }}>
      <RichTextWebView page={page} onMessage={receive} onError={() => setError('富文本加载失败')} />
      {height === undefined && <Waiting />}
      <ImagePreviewModal imageUrl={previewedImage} onClose={() => setPreviewedImage('')} />
    </View>
  );
}
