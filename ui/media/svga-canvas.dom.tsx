'use dom';

import { useEffect, useEffectEvent, useRef } from 'react';
import type { Player } from 'svga';

type SvgaCanvasProps = {
  source: string;
  resizeMode: 'contain' | 'cover';
  /** On a phone both cross a bridge, which takes only async functions. */
  onEnd: () => Promise<void>;
  onError: () => Promise<void>;
  /** Properties of the web view. */
  dom?: object;
};

/** In a browser an ordinary component; on a phone the build makes it the page of a web view. */
export default function SvgaCanvas({ source, resizeMode, onEnd, onError }: SvgaCanvasProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const end = useEffectEvent(() => void onEnd());
  const fail = useEffectEvent(() => void onError());

  useEffect(() => {
    let isWanted = true;
    let player: Player | undefined;

    async function play() {
      const svga = await import('svga');
      if (!isWanted) return;
      const parser = new svga.Parser();
      const video = await parser.load(source).finally(() => parser.destroy());
      if (!isWanted || !canvas.current) return;
      player = new svga.Player({ container: canvas.current, loop: 1 });
      player.onEnd = () => {
        player?.clear();
        end();
      };
      await player.mount(video);
      if (isWanted) player.start();
    }

    play().catch(() => isWanted && fail());
    return () => {
      isWanted = false;
      player?.destroy();
    };
  }, [source]);

  return <canvas ref={canvas} style={{ ...FILL, objectFit: resizeMode }} />;
}

/** Pinned to the corner, past the margin of a web view's body. */
const FILL = { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%' } as const;
