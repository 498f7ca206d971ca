type State = { id?: unknown; isBottom?: true } | null;

/** The router names its entries "LOAD:NUMBER", and counts up for as long as the page stays loaded. */
function readEntry(state: State) {
  const [, load, number] = /^(.*):(\d+)$/.exec(String(state?.id)) ?? [];
  return { load, number: Number(number) };
}

/**
 * The router writes a new entry once more when its screen's stack has been drawn, onto whichever entry is current
 * by then. After a quick "back" on a busy page that is the one before, which would lead to the new screen for good.
 */
export function guardHistoryEntries(): void {
  const { history } = window;
  const replaceState = history.replaceState.bind(history);
  history.replaceState = (state, unused, address) => {
    const written = readEntry(state);
    const current = readEntry(history.state);
    const isLeft = written.load === current.load && written.number > current.number;
    if (!isLeft) replaceState(state, unused, address);
  };
}

type Opened = { at: State; close: () => void };

const opened: Opened[] = [];

/** Below the first page of a load lies no entry that would tell of its Back: it gets one that looks the same. */
function layBottom() {
  const state = history.state as State;
  if (readEntry(state).number !== 0 || hasBottom) return;
  hasBottom = true;
  history.replaceState({ ...state, isBottom: true }, '');
  history.pushState(state, '');
}
let hasBottom = false;

export function onWayBack(close: () => void): () => void {
  layBottom();
  const own = { at: history.state, close };
  opened.push(own);
  return () => void opened.splice(opened.indexOf(own), 1);
}

/**
 * A browser has gone back before anybody hears of it. So it is sent forward again, and the router, which would leave
 * the page, hears of neither step.
 */
export function closeBeforeLeaving(): void {
  const go = history.go.bind(history);
  let isRouters = false;
  let returning: Opened | undefined;
  history.go = (delta) => {
    isRouters = true;
    // A step beyond the entries never arrives; the router waits no longer either.
    setTimeout(() => (isRouters = false), 100);
    go(delta);
  };

  function follow(event: PopStateEvent) {
    if (isRouters) {
      isRouters = false;
      return;
    }
    const { load, number } = readEntry(event.state);
    const isBehind = ({ at }: Opened) => readEntry(at).load === load && number <= readEntry(at).number;

    if (returning) {
      const { at, close } = returning;
      returning = undefined;
      // From a jump over several entries one step doesn't lead home.
      if (number < readEntry(at).number) return;
      event.stopImmediatePropagation();
      return close();
    }
    returning = opened.at(-1);
    if (returning && isBehind(returning)) {
      event.stopImmediatePropagation();
      go(1);
    } else {
      returning = undefined;
      if (!event.state?.isBottom) return;
      event.stopImmediatePropagation();
      go(-1);
    }
  }
  // The router's own listener comes later.
  window.addEventListener('popstate', follow, true);
}
