import { type ComponentType, lazy, useEffect } from 'react';

/**
 * A heavy view that loads when it is first drawn. A failed load, as without a network, shows `Failure`
 * and spoils nothing for the next drawing, which tries anew.
 */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Failure: ComponentType<Props>,
): ComponentType<Props> {
  // Only once it has gone: a new attempt in its place would fail at once, and again, without end.
  function Failed(props: Props) {
    useEffect(() => () => void (View = attempt()), []);
    return <Failure {...props} />;
  }
  const attempt = () =>
    lazy(async () => {
      try {
        return { default: await load() };
      } catch {
        return { default: Failed };
      }
    });
  let View = attempt();
  return function LazyView(props: Props) {
    return <View {...props} />;
  };
}
