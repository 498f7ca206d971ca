import { Refusal } from '@/core/errors';

import { FULL_SCALE, PACKET_SAMPLES, VOICE_RATE } from './packets';

/** Runs on the audio thread, and averages the device's samples down to packets. As text, it needs no file. */
const PACKER = `registerProcessor('packer', class extends AudioWorkletProcessor {
  packet = new Int16Array(${PACKET_SAMPLES});
  filled = 0; sum = 0; count = 0; due = 0;
  process([[samples = []]]) {
    for (const sample of samples) {
      this.sum += sample;
      this.count += 1;
      this.due += ${VOICE_RATE};
      if (this.due < sampleRate) continue;
      const mean = Math.max(-1, Math.min(1, this.sum / this.count));
      this.sum = this.count = 0;
      for (; this.due >= sampleRate; this.due -= sampleRate) {
        this.packet[this.filled] = mean * ${FULL_SCALE};
        this.filled = (this.filled + 1) % ${PACKET_SAMPLES};
        if (this.filled === 0) this.port.postMessage(this.packet);
      }
    }
    return true;
  }
});`;

type MicrophoneEvents = { onPacket: (samples: Int16Array<ArrayBuffer>) => void; onLost: () => void };

/** `close` holds at any time: a stream that arrives after it is ended at once. */
export function openMicrophone({ onPacket, onLost }: MicrophoneEvents) {
  let isClosed = false;
  let stream: MediaStream | undefined;
  let context: AudioContext | undefined;

  function close() {
    isClosed = true;
    for (const track of stream?.getTracks() ?? []) track.stop();
    context?.close().catch(() => {});
  }

  async function open() {
    stream = await navigator.mediaDevices.getUserMedia({ audio: { echoCancellation: true } });
    if (isClosed) return close();
    for (const track of stream.getTracks()) track.onended = onLost;

    // At the device's own rate: not every browser takes a microphone into a context of another.
    context = new AudioContext();
    // After a reload it begins suspended, and only a page that captures may resume it without a click.
    context.resume().catch(() => {});
    await context.audioWorklet.addModule(`data:text/javascript,${encodeURIComponent(PACKER)}`);
    if (isClosed) return;

    const mono = { channelCount: 1, channelCountMode: 'explicit', numberOfOutputs: 0 } as const;
    const packer = new AudioWorkletNode(context, 'packer', mono);
    packer.port.onmessage = ({ data }) => isClosed || onPacket(data);
    context.createMediaStreamSource(stream).connect(packer);
  }

  const opened = open().catch((error: unknown) => {
    close();
    const isRefused = error instanceof DOMException && error.name === 'NotAllowedError';
    throw isRefused ? new Refusal('未获得麦克风权限') : error;
  });
  return { opened, close };
}
