import { type ComponentType, lazy } from 'react';

/**
 * A heavy view that loads when it is first drawn. A failed load, as without a network, shows `Failure`
 * and spoils nothing for the next drawing, which tries anew.
 */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  Failure: ComponentType<Props>,
): ComponentType<Props> {
  const attempt = () =>
    lazy(async () => {
      try {
        return { default: await load() };
      } catch {
        View = attempt();
        return { default: Failure };
      }
    });
  let View = attempt();
  return function LazyView(props: Props) {
    return <View {...props} />;
  };
}
