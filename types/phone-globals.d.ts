// What a phone has beyond React Native's own declarations. Only tsconfig.phone.json may see this file.
type BodyInit = BodyInit_;
type RequestCredentials = RequestCredentials_;
declare class TextEncoder {
  encode(text: string): Uint8Array<ArrayBuffer>;
}
declare class TextDecoder {
  decode(bytes: ArrayBuffer | ArrayBufferView): string;
}
declare function atob(text: string): string;
declare function btoa(text: string): string;
declare function structuredClone<T>(value: T): T;
interface FormData {
  keys(): IterableIterator<string>;
}
interface NodeRequire {
  context(folder: string, deep?: boolean, files?: RegExp, mode?: string): { keys(): string[] };
}
declare function queueMicrotask(run: () => void): void;
declare function setTimeout(resolve: (value: unknown) => void, ms?: number): number;
declare const performance: { now(): number };
