import { Suspense, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { type EnginePage, type PageHandle, enginePage } from '@/core/platform/voice/engine-page';
import type { VoiceEngineEvent } from '@/core/platform/voice/types';
import { useStore } from '@/core/store';

import { lazyView } from '../lazy-view';

const VoiceEnginePage = lazyView(
  async () => (await import('@/ui/media/voice-engine.dom')).default,
  () => null,
);

/** The framework's own web view doesn't pass the microphone on to its page; the other one does. */
const WEB_VIEW = { useExpoDOMWebView: false, mediaPlaybackRequiresUserAction: false };

/** Drawn by the root, so that a room sounds on under whatever screen lies over it. */
export function VoiceEngineHost() {
  const page = useStore(enginePage);
  return page && <HiddenPage key={page.key} page={page} />;
}

function HiddenPage({ page }: { page: EnginePage }) {
  const handle = useRef<PageHandle>(null);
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
