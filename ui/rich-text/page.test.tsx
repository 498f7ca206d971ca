/*
 * Renders the page component with the web view and the picture preview replaced by bare elements.
 * The tests play the page: they call the `onMessage` and `onError` that the web view was given,
 * then read the props and styles that result. The last test runs the width hook by itself.
 */
import { act, render, renderHook, screen } from '@testing-library/react-native';
import { openBrowserAsync } from 'expo-web-browser';
import { type LayoutChangeEvent, StyleSheet } from 'react-native';

import { useFrameWidth } from './frame-width';
import { RichTextPage } from './page';

jest.mock('expo-web-browser', () => ({ openBrowserAsync: jest.fn() }));
jest.mock('@/core/api/environment', () => ({ getApiBaseUrl: () => 'https://api.example.com' }));
jest.mock('../media/image-preview', () => ({ ImagePreviewModal: 'ImagePreviewModal' }));
// A text given as a component renders as an element of that type, which is how `part` finds it.
jest.mock('./web-view', () => ({ RichTextWebView: 'RichTextWebView' }));

const page = (html: string) => <RichTextPage html={html} isDark={false} width="100%" />;
const part = (type: string) => screen.container.queryAll((host) => host.type === type)[0]!;
const webView = () => part('RichTextWebView').props;
const shownHeight = () => StyleSheet.flatten(part('RichTextWebView').parent!.props.style).height;
const documentId = () => /data-rich-text-document="(.*?)"/.exec(webView().page)![1];

/**
 * The default id is read from the markup at each call, so a message speaks for the document shown
 * now. Passing an earlier id plays a message that arrives late.
 */
const tell = (type: string, value: unknown, id = documentId()) =>
  act(async () => webView().onMessage(JSON.stringify({ type, value, documentId: id })));

it('is as tall as its document says, and hears no earlier one', async () => {
  const { rerender } = await render(page('规则'));
  const first = documentId();
  expect(shownHeight()).toBe(320);
  await tell('height', 900);
  expect(shownHeight()).toBe(900);

  await rerender(page('新规则'));
  // The new text has a new id, so the late 900 is ignored and the height stays at the 320 of a
  // page that hasn't reported yet.
  await tell('height', 900, first);
  expect(shownHeight()).toBe(320);
});

it('opens only links and pictures of the web', async () => {
  await render(page('规则'));
  await tell('link', 'javascript:alert(1)');
  await tell('image', 'file:///etc/hosts');
  expect(openBrowserAsync).not.toHaveBeenCalled();
  expect(part('ImagePreviewModal').props.imageUrl).toBe('');

  // A browser that fails to open must not end in an unhandled rejection.
  jest.mocked(openBrowserAsync).mockRejectedValueOnce(new Error('no browser'));
  await tell('link', '/rules');
  expect(openBrowserAsync).toHaveBeenCalledWith('https://api.example.com/rules', expect.anything());
  await tell('image', '/1.png');
  expect(part('ImagePreviewModal').props.imageUrl).toBe('https://api.example.com/1.png');
});

it.each([
  ['富文本渲染失败', () => tell('status', 'bridge-error:x')],
  ['富文本加载失败', () => act(async () => webView().onError())],
])('shows %s until there is a new text', async (text, fail) => {
  const { rerender } = await render(page('规则'));
  // A status without the error prefix changes nothing.
  await tell('status', 'bridge-ready');
  await fail();
  screen.getByText(text);
  await rerender(page('新规则'));
  expect(webView().page).toContain('新规则');
});

it('takes a new width for a page, but not for a scroll bar', async () => {
  const { result } = await renderHook(useFrameWidth);
  const taken: number[] = [];
  for (const width of [358.4, 343, 700, 685]) {
    const event = { nativeEvent: { layout: { width } } } as LayoutChangeEvent;
    await act(async () => result.current.measure(event));
    taken.push(result.current.frameWidth);
  }
  // 358.4 is rounded to 358. 343 is 15 away from it and is ignored, 700 is taken, and 685 is again
  // just 15 away from the held 700.
  expect(taken).toEqual([358, 358, 700, 700]);
});
