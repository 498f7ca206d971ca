import { Refusal } from '@/core/errors';
import type { VoiceBackgroundModule } from '@/core/platform/voice/types';

import { inTime } from './in-time';

type Subscription = { remove: () => void };

export type VoiceRoomBackgroundSession = { id: string; stopped: boolean; subscriptions: Subscription[] };

export type BackgroundParts = {
  module: VoiceBackgroundModule | null;
  appState: { addEventListener: (event: 'change', listener: (state: string) => void) => Subscription };
  maintainConnection: () => Promise<void>;
};

/** The module words its failures for the user. */
const ask = (call: Promise<void>) =>
  inTime(call).catch((error: unknown) => {
    throw new Refusal(error instanceof Error ? error.message : '');
  });

/** Keeps a room's sound and the realtime connection alive while the app is in the background. */
export function createVoiceRoomBackground({ module, appState, maintainConnection }: BackgroundParts) {
  let sessionCount = 0;

  async function startVoiceRoomBackground(roomId: number): Promise<VoiceRoomBackgroundSession> {
    if (!module) throw new Refusal('当前安装包未包含后台语聊组件，请安装新版本');
    sessionCount += 1;
    const id = `voice-room-${roomId}-${sessionCount}`;

    function checkConnection() {
      if (!session.stopped) maintainConnection().catch((error) => console.warn('语聊房后台连接恢复失败', error));
    }
    const session = {
      id,
      stopped: false,
      subscriptions: [
        module.addListener('onHeartbeat', ({ sessionId }) => sessionId === id && checkConnection()),
        appState.addEventListener('change', (state) => state === 'active' && checkConnection()),
      ],
    };

    try {
      await ask(module.start(id));
      return session;
    } catch (error) {
      await stopVoiceRoomBackground(session);
      throw error;
    }
  }

  async function setVoiceRoomBackgroundMicrophone(session: VoiceRoomBackgroundSession | null, enabled: boolean) {
    if (module && session && !session.stopped) await ask(module.setMicrophoneEnabled(session.id, enabled));
  }

  async function stopVoiceRoomBackground(session: VoiceRoomBackgroundSession | null) {
    if (!module || !session || session.stopped) return;
    session.stopped = true;
    try {
      for (const subscription of session.subscriptions) subscription.remove();
      await inTime(module.stop(session.id));
    } catch (error) {
      console.warn('语聊房后台服务停止失败', error);
    }
  }

  return { startVoiceRoomBackground, setVoiceRoomBackgroundMicrophone, stopVoiceRoomBackground };
}
