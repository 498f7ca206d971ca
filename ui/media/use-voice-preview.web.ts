/*
 * Lets a voice be heard in a browser through a player that is made at the first press and kept for
 * later ones, until it fails, the url changes or the component goes. isPlaying follows what the
 * player reports, and hasFailed stays until the next attempt.
 */
import { useEffect, useMemo } from 'react';

import { type WebVoicePlayer, createWebVoicePreviewPlayer, startVoicePreview } from '@/core/platform/voice-player.web';
import { createStore, useStore } from '@/core/store';

export function useVoicePreview(url: string) {
  const { isPlaying, hasFailed, toggleVoicePreview, release } = useMemo(() => createPreview(url), [url]);
  useEffect(() => release, [release]);
  return { isPlaying: useStore(isPlaying), hasFailed: useStore(hasFailed), toggleVoicePreview };
}

function createPreview(source: string) {
  const isPlaying = createStore(false);
  const hasFailed = createStore(false);
  let player: WebVoicePlayer | undefined;

  function release() {
    player?.remove();
    player = undefined;
    isPlaying.set(false);
  }

  async function play() {
    hasFailed.set(false);
    try {
      player ??= createWebVoicePreviewPlayer({ source, onPlayingChange: isPlaying.set });
      await startVoicePreview({ player });
    } catch (error) {
      // Paused before it had begun.
      if (error instanceof DOMException && error.name === 'AbortError') return;
      // Drops the player that failed, so that the next press makes a new one instead of trying
      // this one again.
      release();
      hasFailed.set(true);
    }
  }

  return { isPlaying, hasFailed, release, toggleVoicePreview: () => (player?.playing ? player.pause() : void play()) };
}
