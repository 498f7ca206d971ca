import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import { shouldAllowRichTextNavigation } from './bridge-messages';

type RichTextWebViewProps = {
  page: string;
  onMessage: (data: unknown) => void;
  onError: () => void;
};

/**
 * The guard must see every load: what is not on the list of origins the web view would hand to
 * another app. "about:blank" and the web are all that the guard lets through.
 */
const EVERY_ORIGIN = ['*'];

/** Shows a page from the service, which can neither leave its document nor reach the phone. */
export function RichTextWebView({ page, onMessage, onError }: RichTextWebViewProps) {
  return (
    <WebView
      source={{ html: page }}
      onMessage={(event) => onMessage(event.nativeEvent.data)}
      onError={onError}
      onRenderProcessGone={onError}
      originWhitelist={EVERY_ORIGIN}
      onShouldStartLoadWithRequest={shouldAllowRichTextNavigation}
      javaScriptCanOpenWindowsAutomatically={false}
      setSupportMultipleWindows={false}
      domStorageEnabled={false}
      sharedCookiesEnabled={false}
      thirdPartyCookiesEnabled={false}
      allowFileAccess={false}
      allowFileAccessFromFileURLs={false}
      allowUniversalAccessFromFileURLs={false}
      mixedContentMode="never"
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled={false}
      bounces={false}
      overScrollMode="never"
      style={styles.page}
    />
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: 'transparent' },
});
