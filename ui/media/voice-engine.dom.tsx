'use dom';

import { useDOMImperativeHandle } from 'expo/dom';
import { type Ref, useEffect, useEffectEvent, useState } from 'react';

import { errorText } from '@/core/errors';
import type { PageCall, PageHandle } from '@/core/platform/voice/engine-page';
import { createVoiceEngine } from '@/core/platform/voice/engine.web';
import type { VoiceEngineEvent } from '@/core/platform/voice/types';

type VoiceEnginePageProps = {
  /** Calls come in through it. They can return nothing, so `onAnswer` does. */
  ref: Ref<PageHandle>;
  address: string;
  onReady: () => Promise<void>;
  onAnswer: (id: number, failure: string | null) => Promise<void>;
  onEvent: (event: VoiceEngineEvent) => Promise<void>;
  /** Properties of the web view. */
  dom?: object;
};

/** The page in which a phone runs the voice engine. It shows nothing. */
export default function VoiceEnginePage({ ref, address, onReady, onAnswer, onEvent }: VoiceEnginePageProps) {
  const [engine] = useState(() => createVoiceEngine(address));

  function perform({ id, name, value }: PageCall) {
    engine[name](value as never).then(
      () => onAnswer(id, null),
      (error: unknown) => onAnswer(id, errorText(error, '')),
    );
  }
  // The hook's type knows only functions that take any JSON.
  useDOMImperativeHandle(ref as never, () => ({ perform }) as never, []);

  const tell = useEffectEvent((event: VoiceEngineEvent) => void onEvent(event));
  const announce = useEffectEvent(() => void onReady());
  // After the handle's own effect, so that the phone knows `perform` by the time it hears of the page.
  useEffect(() => {
    void engine.addListener((event) => tell(event));
    announce();
    return () => void engine.destroy();
  }, [engine]);

  return null;
}
