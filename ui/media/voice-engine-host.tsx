import { Suspense, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { type EnginePage, type PageHandle, enginePage } from '@/core/platform/voice/engine-page';
import type { VoiceEngineEvent } from '@/core/platform/voice/types';
import { useStore } from '@/core/store';

import { lazyView } from '../lazy-view';
import { allowRecording } from './audio-mode';

const VoiceEnginePage = lazyView(
  async () => (await import('@/ui/media/voice-engine.dom')).default,
  () => null,
);

/** Runs when the page has loaded. Android hands a page its properties only then, and its scripts have failed without. */
const START_AGAIN = `
  (function start() {
    if (window.$$EXPO_DOM_HOST_OS) return;
    const { injectedObjectJson } = window.ReactNativeWebView;
    if (!injectedObjectJson) return setTimeout(start, 10);
    const { EXPO_DOM_HOST_OS, initialProps } = JSON.parse(injectedObjectJson());
    Object.assign(window, { $$EXPO_DOM_HOST_OS: EXPO_DOM_HOST_OS, $$EXPO_INITIAL_PROPS: initialProps });
    const script = document.createElement('script');
    script.src = document.querySelector('script[src]').src;
    document.body.append(script);
  })()`;

/** The framework's own web view doesn't pass the microphone on to its page; the other one does. */
const WEB_VIEW = {
  useExpoDOMWebView: false,
  mediaPlaybackRequiresUserAction: false,
  injectedJavaScript: START_AGAIN,
};

/** Drawn by the root, so that a room sounds on under whatever screen lies over it. */
export function VoiceEngineHost() {
  const page = useStore(enginePage);
  return page && <HiddenPage key={page.key} page={page} />;
}

function HiddenPage({ page }: { page: EnginePage }) {
  const handle = useRef<PageHandle>(null);
  useEffect(() => void allowRecording(false).catch(() => {}), []);
  return (
    <View style={styles.speck} aria-hidden>
      <Suspense>
        <VoiceEnginePage
          ref={handle}
          address={page.address}
          dom={{ ...WEB_VIEW, onRenderProcessGone: page.onGone }}
          onReady={async () => page.onReady((call) => handle.current?.perform(call))}
          onAnswer={async (id: number, failure: string | null) => page.onAnswer(id, failure)}
          onEvent={async (event: VoiceEngineEvent) => page.onEvent(event)}
        />
      </Suspense>
    </View>
  );
}

const styles = StyleSheet.create({
  speck: { position: 'absolute', top: 0, left: 0, width: 1, height: 1, pointerEvents: 'none' },
});
