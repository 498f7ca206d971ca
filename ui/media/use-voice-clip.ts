import type { AudioPlayer } from 'expo-audio';
import { useEffect, useMemo } from 'react';

import { createStore, useStore } from '@/core/store';

import { showAppToast } from '../overlay/toast';
import { allowRecording } from './audio-mode';
import type { createSingleVoicePlaybackController } from './voice-clip';

type Controller = ReturnType<typeof createSingleVoicePlaybackController>;

/**
 * Plays the clip at `url` through a controller that lets one sound at a time. `toggle` starts it from
 * its beginning, or stops it. A clip that can't be played falls silent, and says so.
 */
export function useVoiceClip(controller: Controller, id: string, url: string) {
  const { hasFailed, ...clip } = useQuietVoiceClip(controller, id, url);
  useEffect(() => {
    if (hasFailed) showAppToast({ type: 'error', message: '语音播放失败，请稍后重试' });
  }, [hasFailed]);
  return clip;
}

/** For a page that has a place of its own for a failure: `hasFailed` until the next press. */
export function useQuietVoiceClip(controller: Controller, id: string, url: string) {
  const clip = useMemo(() => createClip(controller, id, url), [controller, id, url]);
  // Also when a row is reused, and in a browser when its list is covered.
  useEffect(() => clip.release, [clip]);
  return { isPlaying: useStore(clip.isPlaying), hasFailed: useStore(clip.hasFailed), toggle: clip.toggle };
}

function createClip(controller: Controller, id: string, url: string) {
  const isPlaying = createStore(false);
  const hasFailed = createStore(false);
  let audio: AudioPlayer | undefined;

  /** The controller holds this, since the real player is there only after the first press. */
  const player = {
    seekTo: (seconds: number) => audio?.seekTo(seconds),
    play: () => audio?.play(),
    pause: () => {
      isPlaying.set(false);
      audio?.pause();
    },
  };

  function stop() {
    if (isPlaying.get()) controller.pause(id, player);
  }

  function release() {
    stop();
    audio?.release();
    audio = undefined;
  }

  function fail() {
    release();
    hasFailed.set(true);
  }

  /** A player loads its file as soon as it is made: a list would fetch every clip it shows. */
  async function beforePlay() {
    const { createAudioPlayer } = await import('expo-audio');
    await allowRecording(false);
    if (audio || !isPlaying.get()) return;
    audio = createAudioPlayer(url);
    audio.addListener('playbackStatusUpdate', ({ didJustFinish, error }) => {
      // A player that has failed stays broken: the next press makes a new one.
      if (error) fail();
      else if (didJustFinish) stop();
    });
  }

  function toggle() {
    if (isPlaying.get()) return stop();
    if (!id || !url) return;
    hasFailed.set(false);
    isPlaying.set(true);
    controller.play(id, player, { beforePlay }).catch(fail);
  }

  return { isPlaying, hasFailed, toggle, release };
}
