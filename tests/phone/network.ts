// The line from a phone to its service: the native halves of `fetch` and of sockets.
import { defaultServiceOrigin } from '../../core/platform/service-origin.ts';
import type { Engine } from './engine.ts';
import type { Files } from './files.ts';
import { type Modules, SharedObject } from './native-modules.ts';

type Headers = [string, string][];
type FormPart = { fieldName: string; string: string } | { fieldName: string; uri: string; name: string; type: string };
type Outside = {
  /** Host and port of the test's own service, which stands in for the one that the bundle knows. */
  service: string;
  files: Files;
  emit: (event: string, values: object) => void;
  tell: (fault: unknown) => void;
  /** The service has answered, and the app doesn't know yet. */
  onAnswer: (url: string) => void;
};

export function createNetwork({ arrive }: Engine, { service, files, emit, tell, onAnswer }: Outside) {
  const sockets = new Map<number, WebSocket>();
  const state = { calls: 0, unanswered: 0 };
  const redirect = (text: string) => text.replaceAll(new URL(defaultServiceOrigin).host, service);

  /** A phone asks once more, whatever the method, where an idle connection was closed just as it was used again. */
  const send = (url: string, options: RequestInit) =>
    fetch(url, options).catch((error: Error) => {
      if ((error.cause as NodeJS.ErrnoException)?.code !== 'ECONNRESET') throw error;
      return fetch(url, options);
    });

  async function ask(url: string, options: RequestInit) {
    state.calls++;
    state.unanswered++;
    try {
      const reply = await send(redirect(url), options);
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

  /** Beneath `XMLHttpRequest`, which long uploads go through: it reads their files by itself. */
  const networking = {
    async sendRequest(
      method: string,
      url: string,
      id: number,
      _headers: Headers,
      { formData }: { formData: FormPart[] },
    ) {
      const body = new FormData();
      for (const part of formData) {
        if ('string' in part) body.append(part.fieldName, part.string);
        else body.append(part.fieldName, new File([files.read(part.uri)], part.name, { type: part.type }));
      }
      const { status, _rawHeaders, content } = await arrive(ask(url, { method, body }));
      emit('didSendNetworkData', [id, 1, 1]);
      emit('didReceiveNetworkResponse', [id, status, Object.fromEntries(_rawHeaders), url]);
      emit('didReceiveNetworkData', [id, content]);
      emit('didCompleteNetworkResponse', [id, null]);
    },
  };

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
      reactNative: { Networking: networking, WebSocketModule: webSocketModule } as Modules,
      expo: { ExpoFetchModule: { NativeRequest, NativeResponse } } as Modules,
    },
  };
}
