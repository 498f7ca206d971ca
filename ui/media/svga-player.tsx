/*
 * Plays an animation in two steps: its address is first turned into one that the canvas can read,
 * and only then is the canvas mounted. SvgaPlayer holds the answer in its state, and a failure of
 * either step reaches the caller through onError.
 */
import { Suspense, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { readableAnimationAddress } from '@/core/platform/animation-file';

import { lazyView } from '../lazy-view';

type SvgaPlayerProps = {
  source: string;
  resizeMode?: 'contain' | 'cover';
  onEnd: () => void;
  onError: () => void;
};

export const isWebAddress = (address: string): boolean => /^https?:\/\//i.test(address.trim());

/**
 * Draws nothing and calls onError once it is mounted, so that whoever waits for the end of the
 * animation hears that there will be none.
 */
function CanvasMissing({ onError }: { onError?: () => Promise<void> }) {
  const fail = useEffectEvent(() => void onError?.());
  useEffect(() => fail(), []);
  return null;
}

const SvgaCanvas = lazyView(async () => (await import('@/ui/media/svga-canvas.dom')).default, CanvasMissing);

/** Plays an SVGA 2 file once over the whole of its parent, and takes no touches. */
export function SvgaPlayer({ source, resizeMode = 'contain', onEnd, onError }: SvgaPlayerProps) {
  // The address is kept with the source it was made for: after a change of source the two differ,
  // and the old animation is not drawn while the new address is awaited.
  const [file, setFile] = useState<{ source: string; address: string }>();
  const fail = useEffectEvent(onError);

  useEffect(() => {
    // Other users choose the address: no file of the device and no script is ever opened.
    if (!isWebAddress(source)) return fail();
    const request = new AbortController();
    // The answer to an aborted request is dropped, be it an address or a failure, since it belongs
    // to an earlier source or to a player that has gone.
    readableAnimationAddress(source.trim(), request.signal).then(
      (address) => request.signal.aborted || setFile({ source, address }),
      () => request.signal.aborted || fail(),
    );
    return () => request.abort();
  }, [source]);

  return (
    <View style={styles.stage}>
      {file?.source === source && (
        <Suspense>
          <SvgaCanvas
            source={file.address}
            resizeMode={resizeMode}
            dom={{ scrollEnabled: false, style: styles.webView }}
            onEnd={async () => onEnd()}
            onError={async () => onError()}
          />
        </Suspense>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  stage: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  webView: { flex: 1, backgroundColor: 'transparent' },
});
