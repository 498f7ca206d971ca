// A web view of a phone: a real browser draws its page, with the bridge that react-native-webview builds on Android.
import { basename, resolve } from 'node:path';

import type { Page } from '@playwright/test';

type Props = {
  newSource: { uri: string };
  injectedJavaScript: string;
  injectedJavaScriptBeforeContentLoaded?: string;
  injectedJavaScriptObject: string;
};

/** `hear` takes what the page says to the app. */
export async function openWebView(page: Page, props: string, hear: (message: string) => void) {
  const { newSource, injectedJavaScript, injectedJavaScriptBeforeContentLoaded, injectedJavaScriptObject }: Props =
    JSON.parse(props);
  await page.exposeFunction('tellPhone', hear);
  await page.addInitScript('window.ReactNativeWebView = { postMessage: tellPhone }');
  // The page is handed its properties only behind a script of the app: before its own scripts run, or when they have.
  const handOver = `;ReactNativeWebView.injectedObjectJson = () => \`${injectedJavaScriptObject}\``;
  if (injectedJavaScriptBeforeContentLoaded) {
    await page.addInitScript(injectedJavaScriptBeforeContentLoaded + handOver);
  }
  await page.goto(`file://${resolve('dist-phone/www.bundle', basename(newSource.uri))}`);
  await page.evaluate(injectedJavaScript + handOver);
}
