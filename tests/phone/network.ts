// The line from a phone to its service: the native halves of `fetch` and of sockets.
import { defaultServiceOrigin } from '../../core/platform/service-origin.ts';
import type { Engine } from './engine.ts';
import { type Modules, SharedObject } from './native-modules.ts';

type Headers = [string, string][];
type Outside = {
  /** Host and port of the test's own service, which stands in for the one that the bundle knows. */
  service: string;
  emit: (event: string, values: object) => void;
  tell: (fault: unknown) => void;
  /** The service has answered, and the app doesn't know yet. */
  onAnswer: (url: string) => void;
};

export function createNetwork({ arrive }: Engine, { service, emit, tell, onAnswer }: Outside) {
  const sockets = new Map<number, WebSocket>();
  const state = { calls: 0, unanswered: 0 };
  const redirect = (text: string) => text.replaceAll(new URL(defaultServiceOrigin).host, service);

  async function ask(url: string, options: RequestInit) {
    state.calls++;
    state.unanswered++;
    try {
      const reply = await fetch(redirect(url), options);
      if (!reply.ok) tell(`${reply.status} from ${url}`);
      const content = await reply.text();
      onAnswer(url);
      return { _rawHeaders: [...reply.headers], status: reply.status, url, content };
    } catch (error) {
      // A screen would show its failure in place of its data, and pass.
      if (!options.signal?.aborted) tell(`No answer from ${url}: ${(error as Error).cause ?? error}`);
      throw error;
    } finally {
      state.unanswered--;
    }
  }

  class NativeResponse extends SharedObject {
    _rawHeaders: Headers = [];
    status = 0;
    url = '';
    content = '';
    async text() {
      return this.content;
    }
  }
  class NativeRequest extends SharedObject {
    response: NativeResponse;
    patience = new AbortController();
    constructor(response: NativeResponse) {
      super();
      this.response = response;
    }
    async start(url: string, { method, headers }: { method: string; headers: Headers }, body: BodyInit | null) {
      const answer = ask(url, { method, headers, body, signal: this.patience.signal });
      Object.assign(this.response, await arrive(answer));
    }
    cancel() {
      this.patience.abort();
    }
  }

  const webSocketModule = {
    connect(url: string, protocols: string[] | null, { headers }: { headers: object }, id: number) {
      // Node takes headers too, which the standard doesn't know.
      const socket = new WebSocket(redirect(url), { protocols: protocols ?? [], headers } as never);
      sockets.set(id, socket);
      socket.onopen = () => emit('websocketOpen', { id, protocol: socket.protocol });
      socket.onmessage = ({ data }) => emit('websocketMessage', { id, type: 'text', data });
      socket.onclose = ({ code, reason }) => emit('websocketClosed', { id, code, reason });
    },
    send: (text: string, id: number) => sockets.get(id)?.send(text),
    close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
  };

  return {
    state,
    redirect,
    hangUp: () => sockets.forEach((socket) => socket.close()),
    modules: {
      reactNative: { WebSocketModule: webSocketModule } as Modules,
      expo: { ExpoFetchModule: { NativeRequest, NativeResponse } } as Modules,
    },
  };
}
