/*
 * Supplies a room's sound with the token call and with an adapter built from the voice engine, the
 * background service, the app state and the microphone permission. The loading, the connection
 * upkeep and the permission calls are wrapped in functions, so they run when the adapter asks and
 * not on import.
 */
import { AppState } from 'react-native';

import { host } from '@/core/api/environment';
import { getSystemPermission, requestSystemPermission } from '@/core/platform/permissions';
import { VoiceRoomBackground } from '@/core/platform/voice/background-module';
import { loadVoiceEngine } from '@/core/platform/voice/load-engine';
import { messageSocket } from '@/core/realtime/message-socket';

import { getVoiceRoomTrtcToken } from '../api';
import { createVoiceRoomRtcAdapter } from './adapter';
import type { SoundParts } from './room-sound';

/** One adapter for all rooms, so that a room's sound waits until that of the room before has gone. */
export const soundParts: SoundParts = {
  getVoiceRoomTrtcToken,
  adapter: createVoiceRoomRtcAdapter({
    // Only the leading http is swapped, so a host that begins with https gives wss and one with
    // http gives ws.
    loadEngine: () => loadVoiceEngine(`${host.replace(/^http/, 'ws')}/ws/voice`),
    background: {
      module: VoiceRoomBackground,
      appState: AppState,
      maintainConnection: () => messageSocket.maintainConnection(),
    },
    permission: {
      read: () => getSystemPermission('microphone'),
      request: () => requestSystemPermission('microphone'),
    },
  }),
};
