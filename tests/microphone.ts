import type { Page } from '@playwright/test';

/** Gives the page a microphone that hums; answers whether it is on. */
export async function plugInMicrophone(page: Page) {
  const tracks = await page.evaluateHandle(() => {
    const given: MediaStreamTrack[] = [];
    navigator.mediaDevices.getUserMedia = async () => {
      const audio = new AudioContext();
      const [hum, microphone] = [audio.createOscillator(), audio.createMediaStreamDestination()];
      hum.connect(microphone);
      hum.start();
      given.push(...microphone.stream.getTracks());
      return microphone.stream;
    };
    return given;
  });
  await page.context().grantPermissions(['microphone']);
  return () => tracks.evaluate((given) => given.some(({ readyState }) => readyState === 'live'));
}
