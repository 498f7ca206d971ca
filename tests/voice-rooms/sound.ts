import type { Page } from '@playwright/test';

import { expect } from '../support.ts';

/** A microphone that beeps twice a second, and a yes to the question for it. */
export const FAKE_MICROPHONE = ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'];

/** Listens at what the page plays, and keeps an eye on the microphones it opens. Call it before a room is entered. */
export async function tapSound(page: Page) {
  const taps = await page.evaluateHandle(() => {
    const tracks: MediaStreamTrack[] = [];
    const { mediaDevices } = navigator;
    const getUserMedia = mediaDevices.getUserMedia.bind(mediaDevices);
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await getUserMedia(wanted);
      tracks.push(...stream.getTracks());
      return stream;
    };

    const ears = new Map<BaseAudioContext, AnalyserNode>();
    const connect: (this: AudioNode, to: AudioNode) => AudioNode = AudioNode.prototype.connect;
    function earOf(context: BaseAudioContext) {
      // It remembers a second. Fed with silence, it forgets also when nothing else is played.
      const ear = new AnalyserNode(context, { fftSize: 16_384 });
      const silence = new ConstantSourceNode(context, { offset: 0 });
      connect.call(silence, ear);
      silence.start();
      ears.set(context, ear);
      return ear;
    }
    AudioNode.prototype.connect = function (this: AudioNode, to: AudioNode) {
      if (to === this.context.destination) connect.call(this, ears.get(this.context) ?? earOf(this.context));
      return connect.call(this, to);
    } as never;

    function isLoud(ear: AnalyserNode) {
      const samples = new Float32Array(ear.fftSize);
      ear.getFloatTimeDomainData(samples);
      return ear.context.state === 'running' && samples.some((sample) => Math.abs(sample) > 0.01);
    }
    return {
      hears: () => [...ears.values()].some(isLoud),
      captures: () => tracks.some(({ readyState }) => readyState === 'live'),
    };
  });

  const expectOf = (name: 'hears' | 'captures') => (expected: boolean) =>
    expect
      .poll(() => taps.evaluate((all, one) => all[one](), name), { message: name, intervals: [100] })
      .toBe(expected);
  return { expectHearing: expectOf('hears'), expectCapturing: expectOf('captures') };
}
