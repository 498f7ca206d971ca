/**
 * Gives the keyboard to a layer that lies over its siblings and is no window: they can't be reached until the returned
 * function is called, which hands it back. A phone has no use for it.
 */
export function takeKeyboard(_layer: unknown): () => void {
  return () => {};
}
