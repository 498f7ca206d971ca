import { DOUBLE_TAP_MS } from '../second-touch';

/** So late may a page still answer to a press. */
const ANSWER_MS = 1000;
/** How far from the first touch the second may land, in pixels. */
const REACH = 40;
const PRESSABLE = 'a, button, input, textarea, [tabindex="0"]';

/** A number in it, such as a count, may go on. */
const nameOf = (element: Element) => (element.ariaLabel ?? element.textContent ?? '').replace(/\d+/g, '');

/**
 * A press may bring another button under the finger, which the second touch of a double tap would press unread. So
 * what takes the place of a pressed button lies under a shield for a moment.
 */
export function shieldPressedPlaces(): void {
  const shield = document.createElement('div');
  let covered = { x: 0, y: 0, until: 0 };
  let end = () => {};
  /** Whether the last press has changed its place already. */
  let look = () => {};

  function cover(x: number, y: number) {
    covered = { x, y, until: performance.now() + DOUBLE_TAP_MS };
    // Above every window.
    shield.style.cssText = `position:fixed;z-index:10000;left:${x - REACH}px;top:${y - REACH}px;padding:${REACH}px`;
    document.body.append(shield);
    const timer = setTimeout(() => end(), DOUBLE_TAP_MS);
    end = () => {
      clearTimeout(timer);
      shield.remove();
    };
  }

  /** Once a frame, when the page is laid out anyway. */
  function watch(pressed: Element, x: number, y: number) {
    const name = nameOf(pressed);
    const lastLook = performance.now() + ANSWER_MS;
    let frame = 0;
    look = () => {
      cancelAnimationFrame(frame);
      const isThere = pressed.contains(document.elementFromPoint(x, y)) && nameOf(pressed) === name;
      if (isThere && performance.now() < lastLook) {
        frame = requestAnimationFrame(look);
        return;
      }
      end();
      if (!isThere) cover(x, y);
    };
    end = () => {
      cancelAnimationFrame(frame);
      look = () => {};
    };
    frame = requestAnimationFrame(look);
  }

  /** A busy page hears of a touch only when the shield has gone. */
  const isLate = ({ clientX, clientY, timeStamp }: MouseEvent) =>
    timeStamp < covered.until && Math.hypot(clientX - covered.x, clientY - covered.y) < REACH;

  function follow(event: MouseEvent) {
    const pressed = (event.target as Element).closest(PRESSABLE);
    // By code, by key, or taken by the shield.
    if (!event.isTrusted || event.detail === 0 || !pressed) return;
    // A touch may come before the next frame.
    look();
    if (isLate(event)) {
      event.preventDefault();
      event.stopImmediatePropagation();
      return;
    }
    // A press elsewhere is no second touch, so what it leaves behind is free again.
    end();
    covered.until = 0;
    watch(pressed, event.clientX, event.clientY);
  }
  document.addEventListener('click', follow, true);

  // Who scrolls has seen the page, and the shield would hold the wheel up.
  shield.addEventListener('wheel', (event) => {
    event.preventDefault();
    end();
    covered.until = 0;
  });
}

/** What the kit's pressables and texts leave to the browser, which presses only elements of its own. */
const PRESSED_BY: Record<string, string> = {
  ' ': '[role="checkbox"], [role="radio"], [role="tab"]',
  Enter: '[role="link"]:not(a)',
};

export function pressByKey(): void {
  document.addEventListener('keydown', (event) => {
    const target = event.target as HTMLElement;
    const pressed = PRESSED_BY[event.key];
    if (!pressed || !target.matches(pressed)) return;
    // The space key would scroll the page.
    event.preventDefault();
    if (!event.repeat) target.click();
  });
}

/** A page loses the keyboard while another covers it. Back there, the Tab key would start from the top again. */
export function goOnByTab(): void {
  const isSeen = (element: HTMLElement) => element.getClientRects().length > 0;
  let left: HTMLElement[] = [];
  document.addEventListener('focusout', ({ target }) => {
    if (!isSeen(target as HTMLElement)) left.push(target as HTMLElement);
  });
  document.addEventListener('focusin', () => {
    left = left.filter((element) => element.isConnected && !isSeen(element));
  });
  document.addEventListener('keydown', (event) => {
    if (event.key !== 'Tab' || document.activeElement !== document.body) return;
    const place = left.findLast(isSeen);
    if (!place) return;
    // Who has scrolled on meanwhile goes on from there.
    const { top, bottom } = place.getBoundingClientRect();
    if (bottom > 0 && top < window.innerHeight) place.focus({ preventScroll: true });
    // A button that rests by now takes no focus.
    if (document.activeElement === place) event.preventDefault();
  });
}
