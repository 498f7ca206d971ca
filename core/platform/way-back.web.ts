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

type Place = { at: State; key: string | undefined };
type Opened = Place & { close: () => void };

const opened: Opened[] = [];
let hasBottom = false;

/** What waits while a step that the router has taken is on its way. */
let afterStep: (() => void)[] | undefined;

/** The router waits 100 ms for a step. A busy page takes it later, and would lose the entry written meanwhile. */
function inOrder(act: () => void): void {
  if (afterStep) afterStep.push(() => inOrder(act));
  else act();
}

/** Whether one entry was made no later than the other, in the same load. */
function isUpTo(state: State, other: State): boolean {
  const [one, two] = [readEntry(state), readEntry(other)];
  return one.load === two.load && one.number <= two.number;
}

/** Nobody is told of a Back from the first page of a load. So an entry that looks the same is laid under it. */
function layBottom() {
  const state = history.state as State;
  // While a step is on its way, another entry is about to be the current one.
  if (hasBottom || afterStep || readEntry(state).number !== 0) return;
  hasBottom = true;
  history.replaceState({ ...state, isBottom: true }, '');
  history.pushState(state, '');
}

function readPlace(): Place {
  layBottom();
  return { at: history.state, key: window.navigation?.currentEntry?.key };
}

export function onWayBack(close: () => void): () => void {
  const own = { ...readPlace(), close };
  opened.push(own);
  return () => void opened.splice(opened.indexOf(own), 1);
}

/**
 * A browser has gone back by the time it tells of it. Where something is open it is sent forward again, and the
 * router, which would leave the page, hears of neither step.
 */
export function closeBeforeLeaving(): void {
  const go = history.go.bind(history);
  const pushState = history.pushState.bind(history);
  const replaceState = history.replaceState.bind(history);
  /** What to do when the step that the client itself has taken arrives. */
  let arrive: ((event: PopStateEvent) => void) | undefined;

  history.pushState = (...entry) => inOrder(() => pushState(...entry));
  history.replaceState = (...entry) => inOrder(() => replaceState(...entry));
  history.go = (delta) => {
    const start = performance.now();
    const pass = (event?: PopStateEvent) => {
      const waiting = afterStep ?? [];
      arrive = afterStep = undefined;
      // What opened while the router was still leaving a page, such as the login prompt, lies over the one before it.
      for (const one of opened) Object.assign(one, readPlace());
      for (const act of waiting) act();
      // By then the router has stopped waiting, or is about to. It would take the step for the user's.
      if (performance.now() - start > 90) event?.stopImmediatePropagation();
    };
    inOrder(() => {
      afterStep = [];
      arrive = pass;
      // Beyond the last entry none arrives.
      setTimeout(() => arrive === pass && pass(), 3000);
      go(delta);
    });
  };

  /**
   * A step counts from where a second quick Back is about to lead, and the browser may then drop both, and all that
   * is loading with them. An entry's key leads home from anywhere; older browsers know none.
   */
  function stepHome({ at, key, close }: Opened) {
    const { navigation } = window;
    // One that is current already, or has gone, is never arrived at.
    const isElsewhere = key !== navigation?.currentEntry?.key;
    const home = isElsewhere && navigation?.entries().find((entry) => entry.key === key);
    const arriveHome = (event: PopStateEvent) => {
      const isHome = isUpTo(at, event.state);
      // After a jump over several entries one step doesn't lead home.
      if (!isHome && !home) return;
      event.stopImmediatePropagation();
      if (isHome) close();
      else arrive = arriveHome;
    };
    arrive = arriveHome;
    if (home) navigation.traverseTo(home.key).committed?.catch(() => arrive === arriveHome && (arrive = undefined));
    else go(1);
  }

  function follow(event: PopStateEvent) {
    const isExpected = arrive;
    arrive = undefined;
    if (isExpected) return isExpected(event);

    const latest = opened.findLast(({ at }) => isUpTo(event.state, at));
    if (!latest && !event.state?.isBottom) return;
    event.stopImmediatePropagation();
    if (latest) stepHome(latest);
    else go(-1);
  }
  // Before the router's own listener.
  window.addEventListener('popstate', follow, true);
}
