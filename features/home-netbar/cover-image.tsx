import { Image, type ImageLoadEventData } from 'expo-image';
import { useState } from 'react';

export const NETBAR_COVER_RATIO = 16 / 9;

/** A venue's cover or a poster, whole: as wide as its container, and as high as the picture turns out to need. */
export function NetbarCoverImage({ source, label = '网吧横版封面' }: { source: string; label?: string }) {
  const [measured, setMeasured] = useState<{ source: string; ratio: number }>();

  function readDimensions({ source: { width, height } }: ImageLoadEventData) {
    if ([width, height].every((side) => Number.isFinite(side) && side > 0)) {
      setMeasured({ source, ratio: width / height });
    }
  }

  return (
    <Image
      key={source}
      source={source}
      contentFit="contain"
      accessibilityLabel={label}
      style={{ width: '100%', aspectRatio: measured?.source === source ? measured.ratio : NETBAR_COVER_RATIO }}
      onLoad={readDimensions}
    />
  );
}
