import { singleFlight } from '@/core/async';
import { getPlatformStorageItem } from '@/core/platform/storage';
import { allowRecording } from '@/ui/media/audio-mode';

export const MESSAGE_RING_DISABLED_KEY = 'lingsheng';

const isMessageRingDisabled = async () =>
  (await getPlatformStorageItem(MESSAGE_RING_DISABLED_KEY).catch(() => null)) === 'true';

/** One for the whole run: a new message starts the sound again, and lays no second one over it. */
const getPlayer = singleFlight(
  async () => (await import('expo-audio')).createAudioPlayer(require('@/assets/sounds/shou.wav')),
  { keep: true },
);

/** Resolves with whether the sound was started. A browser stays silent until its page was first touched. */
export async function playPrivateMessageNotificationSound(): Promise<boolean> {
  if (await isMessageRingDisabled()) return false;
  try {
    const player = await getPlayer();
    await allowRecording(false);
    await player.seekTo(0);
    player.play();
    return true;
  } catch {
    return false;
  }
}
