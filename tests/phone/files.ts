// The files that lie on a phone. What is in one matters to nobody here, so it holds its own address.
import { SharedObject } from './native-modules.ts';

const TYPES: Record<string, string> = { jpeg: 'image/jpeg', m4a: 'audio/mpeg', mp4: 'video/mp4' };

export type Files = ReturnType<typeof createFiles>;

export function createFiles() {
  const written = new Set<string>();
  const typeOf = (uri: string) => TYPES[uri.split('.').at(-1)!]!;

  function read(uri: string) {
    if (!written.has(uri)) throw new Error(`No file lies at ${uri}`);
    return new TextEncoder().encode(uri);
  }

  class FileSystemFile extends SharedObject {
    uri: string;
    constructor(uri: string) {
      super();
      this.uri = uri;
    }
    get type() {
      return typeOf(this.uri);
    }
    validatePath() {}
    async bytes() {
      return read(this.uri);
    }
  }

  return {
    read,
    write: (uri: string) => {
      written.add(uri);
      return { uri, mimeType: typeOf(uri), fileName: uri.split('/').at(-1), fileSize: read(uri).length };
    },
    module: { FileSystemFile },
  };
}
