import { useLayoutEffect, useRef } from 'react';

type RichTextWebViewProps = {
  page: string;
  onMessage: (data: unknown) => void;
  onError: () => void;
};

/** The sandbox gives the page an origin of its own: it reaches nothing of the app but this listener. */
export function RichTextWebView({ page, onMessage }: RichTextWebViewProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  // Before the browser paints, or the first height may come too early to be heard.
  useLayoutEffect(() => {
    const receive = (event: MessageEvent) => {
      if (event.source === frame.current?.contentWindow) onMessage(event.data);
    };
    window.addEventListener('message', receive);
    return () => window.removeEventListener('message', receive);
  }, [onMessage]);

  return <iframe ref={frame} title="图文内容" srcDoc={page} sandbox="allow-scripts" style={frameStyle} />;
}

const frameStyle = { width: '100%', height: '100%', border: 0 };
