import type { LayoutChangeEvent } from 'react-native';

type Tell = (event: LayoutChangeEvent) => void;

/** The name under which react-native-web keeps a view's `onLayout` at its element. */
const HANDLER = '__reactLayoutHandler';

/**
 * A browser takes all size from a covered screen, and gives it back when the screen returns. A phone tells of neither:
 * a row of tabs would jump from where it was scrolled to back to the selected one.
 */
export function tellOnlyNewLayouts(): void {
  const handlers = new WeakMap<Element, Tell>();
  const told = new WeakMap<Element, string>();

  Object.defineProperty(Element.prototype, HANDLER, {
    get(this: Element) {
      return handlers.get(this);
    },
    set(this: Element, tell?: Tell) {
      if (!tell) {
        handlers.delete(this);
        return;
      }
      handlers.set(this, (event) => {
        const { x, y, width, height } = event.nativeEvent.layout;
        const layout = `${x} ${y} ${width} ${height}`;
        const isCovered = this.getClientRects().length === 0;
        if (isCovered || told.get(this) === layout) return;
        told.set(this, layout);
        tell(event);
      });
    },
  });
}
