// The views of a phone as a plain tree: the app draws it, a test looks at it and touches it.
import type { Engine } from './engine.ts';
import { answering } from './native-modules.ts';

export type View = { tag: number; name: string; props: Record<string, any>; handle: object; children: View[] };

type Outside = {
  tell: (fault: unknown) => void;
  /** Each view once, when it is first on show. */
  onNew: (view: View) => void;
  onCommand: (view: View, name: string, values: unknown[]) => void;
};

/** Nothing is measured here: every view fills the window. */
const WINDOW = { x: 0, y: 0, width: 390, height: 844 };
const SAFE_AREA = { frame: WINDOW, insets: { top: 32, right: 0, bottom: 16, left: 0 } };

/** How soon React draws what an event changes. */
const AT_ONCE = 2;
const SOON = 32;

const isText = ({ name }: View) => name === 'RCTRawText';
const isField = ({ name }: View) => /TextInput/.test(name);
const isWindow = ({ name, props }: View) => /ModalHostView/.test(name) && props.visible !== false;
const isCovered = ({ props }: View) => props.display === 'none' || props.activityState === 0;

/** An empty view that takes the touches of what lies beneath it. */
const isShield = ({ props, children }: View) =>
  props.position === 'absolute' && props.pointerEvents === 'auto' && children.length === 0;

/** What the types let through and only a browser understands. */
const BROWSER_UNIT = /\d(d?v[hw]|r?em)\b|\b(calc|var|env)\(/;

function faultOf(view: View, parent?: View) {
  if (isText(view)) return /Text/.test(parent?.name ?? '') ? null : `"${view.props.text}" stands outside of a Text`;
  const value = Object.values(view.props).find((prop) => typeof prop === 'string' && BROWSER_UNIT.test(prop));
  return value ? `Only a browser understands "${value}"` : null;
}

const ICON = /^\p{Private_Use}$/u;

/** What a view says, to the eye, to a screen reader or to a test. */
function wordsOf(view: View): string[] {
  const { text, accessibilityLabel, placeholder, testID } = view.props;
  return [accessibilityLabel, text, placeholder, testID].filter((words) => words && !ICON.test(words));
}

/** Every view on show, each as the last of all those that it lies in. Of a stack of screens only the top one is. */
function* inSight(way: View[]): Generator<View[]> {
  const view = way.at(-1)!;
  if (isCovered(view)) return;
  yield way;
  const onShow = view.name === 'RNSScreenStack' ? view.children.slice(-1) : view.children;
  for (const child of onShow) yield* inSight([...way, child]);
}

export function createViews({ global, later, run }: Engine, { tell, onNew, onCommand }: Outside) {
  const roots = new Map<number, View[]>();
  const known = new Set<number>();
  let drawings = 0;
  let priority = SOON;
  let takeEvent: (handle: object, type: string, payload: object) => void;

  function send(view: View, type: string, payload: object = {}) {
    priority = AT_ONCE;
    run(() => takeEvent(view.handle, type, { ...payload, target: view.tag }));
    priority = SOON;
  }

  function welcome(view: View, parent?: View) {
    if (!known.has(view.tag)) {
      known.add(view.tag);
      const fault = faultOf(view, parent);
      if (fault) tell(fault);
      if (view.props.onLayout) later(send, 0, view, 'topLayout', { layout: WINDOW });
      if (view.name === 'RNCSafeAreaProvider') later(send, 0, view, 'topInsetsChange', SAFE_AREA);
      onNew(view);
    }
    for (const child of view.children) welcome(child, view);
  }

  const change = (view: View, props: object | null, children = view.children): View => ({
    ...view,
    props: { ...view.props, ...props },
    children,
  });

  global.nativeFabricUIManager = answering({
    createNode: (tag: number, name: string, _root: number, props: object | null, handle: object): View => ({
      tag,
      name,
      props: { ...props },
      handle,
      children: [],
    }),
    cloneNode: (view: View) => change(view, null),
    cloneNodeWithNewProps: (view: View, props: object) => change(view, props),
    cloneNodeWithNewChildren: (view: View) => change(view, null, []),
    cloneNodeWithNewChildrenAndProps: (view: View, props: object) => change(view, props, []),
    createChildSet: () => [],
    appendChild: (parent: View, child: View) => void parent.children.push(child),
    appendChildToSet: (set: View[], child: View) => void set.push(child),
    completeRoot: (root: number, views: View[]) => {
      drawings++;
      roots.set(root, views);
      for (const view of views) welcome(view);
    },
    registerEventHandler: (handler: typeof takeEvent) => void (takeEvent = handler),
    dispatchCommand: onCommand,
    unstable_getCurrentEventPriority: () => priority,
    unstable_DiscreteEventPriority: AT_ONCE,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
  });

  /** A window takes the sight of all that lies beneath it. */
  function look() {
    const all = [...roots.values()].flat().flatMap((view) => [...inSight([view])]);
    const top = all.findLast((way) => isWindow(way.at(-1)!));
    return top ? [...inSight(top)] : all;
  }

  return {
    send,
    drawings: () => drawings,
    /** All words in sight, line by line. */
    shown: () =>
      look()
        .flatMap((way) => wordsOf(way.at(-1)!))
        .join('\n'),
    window: () => look()[0]?.findLast(isWindow),

    /** Of those that say this and can be pressed, the one that lies in front. */
    button: (words: string) => {
      const ways = look();
      const shield = ways.findLastIndex((way) => isShield(way.at(-1)!));
      return ways
        .slice(shield + 1)
        .filter((way) => wordsOf(way.at(-1)!).includes(words))
        .map((way) => way.findLast(({ props }) => props.onClick))
        .findLast((button) => button && !button.props.accessibilityState?.disabled);
    },
    field: (words: string) =>
      look()
        .map((way) => way.at(-1)!)
        .findLast((view) => isField(view) && wordsOf(view).includes(words)),
  };
}
