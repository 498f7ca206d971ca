import { openSocket } from '../web-socket';
import { readPacket } from './packets';

const REOPEN_MS = 3000;
/** A busy page hands over a few packets in one go. More than that is a slow line, and sound must not wait. */
const PACKETS_AT_ONCE = 3;

type LineEvents = {
  onPacket: (speaker: string, samples: Int16Array) => void;
  onOpen: () => void;
  onLost: () => void;
};

/** The socket that carries a room's sound. It opens itself again until `close`, and tells of each outage once. */
export function openRelayLine(address: string, signature: string, { onPacket, onOpen, onLost }: LineEvents) {
  let socket: WebSocket;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isLost = false;

  function open() {
    socket = openSocket(address, signature);
    socket.binaryType = 'arraybuffer';
    socket.onopen = () => {
      isLost = false;
      onOpen();
    };
    socket.onmessage = ({ data }) => {
      const packet = readPacket(data);
      if (packet) onPacket(packet.speaker, packet.samples);
    };
    socket.onclose = () => {
      timer = setTimeout(open, REOPEN_MS);
      if (!isLost) onLost();
      isLost = true;
    };
  }
  open();

  return {
    send: (samples: Int16Array<ArrayBuffer>) => {
      const isFree = socket.bufferedAmount < PACKETS_AT_ONCE * samples.byteLength;
      if (socket.readyState === WebSocket.OPEN && isFree) socket.send(samples);
    },

    close: () => {
      clearTimeout(timer);
      socket.onopen = socket.onmessage = socket.onclose = null;
      socket.close();
    },
  };
}
