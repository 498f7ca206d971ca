type Handler<T> = (value: T) => void;

export function createEmitter<Events extends object>() {
  const handlers: { [Name in keyof Events]?: Set<Handler<Events[Name]>> } = {};

  return {
    /** Returns the function that ends the subscription. A handler added twice is called once. */
    on: <Name extends keyof Events>(name: Name, handler: Handler<Events[Name]>) => {
      const all = (handlers[name] ??= new Set());
      all.add(handler);
      return () => void all.delete(handler);
    },

    /** Calls the handlers in the order they came; one that throws costs the others nothing. */
    emit: <Name extends keyof Events>(name: Name, value: Events[Name]) => {
      const all = handlers[name] ?? new Set();
      for (const handler of [...all]) {
        // An earlier handler may have ended this one's subscription.
        if (!all.has(handler)) continue;
        try {
          handler(value);
        } catch (error) {
          console.error(`A listener of "${String(name)}" failed`, error);
        }
      }
    },
  };
}
