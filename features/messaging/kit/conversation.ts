import { type Fields, asRecords } from '@/core/api/readers';
import { wait } from '@/core/async';
import { type Deed, type End, createDeeds } from '@/core/deeds';
import { createEmitter } from '@/core/emitter';
import { errorText } from '@/core/errors';
import { createLoader, lastFailure, runningStep } from '@/core/loading/loader';
import { type TimelineMessage, hasMoreChatHistory, isSelfMessage } from '@/core/realtime/messages';
import { createStore, updaterOf } from '@/core/store';
import { toastEnd } from '@/ui/page/use-deeds';

import { createCooldownGate } from './gates';
import { createHistory, identityOf } from './history';
import { sentAt } from './message-time';

/** At the start of the list every move of the finger asks, also right after a failure. */
const PAGING_COOLDOWN_MS = 500;

/** A connection that has just come back is often still a poor one. */
const CATCH_UP_AGAIN_MS = 5000;

/** An own message comes back as a frame too, on a busy phone a moment after its answer. */
const FRAME_MAY_FOLLOW_MS = 500;

const DOUBT = '消息可能已经发出，请核对后再试';

type ConversationState = {
  /** Oldest first; the same array until one of them changes. */
  messages: TimelineMessage[];
  /** Page 1 is loading, or has not been asked for yet. */
  isLoading: boolean;
  /** Page 1 has never come. */
  hasFailed: boolean;
  isLoadingOlder: boolean;
  hasMore: boolean;
  /** Empty for none. */
  error: string;
  draft: string;
  sending: boolean;
  sendingVoice: boolean;
  /** What came while the reader was further up. */
  newBelow: number;
};

type Source = {
  askPage: (page: number) => Promise<{ list: unknown[]; total: number }>;
  readRow: (row: Fields) => TimelineMessage;
  /** Loads all that the chat opens with, page 1 too; repeated as long as that one has not come. */
  enter: () => unknown;
  /** Own messages come back as frames, from whichever device; returns the end of listening. */
  hearOwn: (hear: (message: TimelineMessage) => void) => () => void;
  /** Others have said something that had no frame. */
  onNews: () => void;
};

/** How far back the service's pages have come. `loadedCount` counts the rows that came twice too. */
type Paging = { page: number; loadedCount: number; total: number };
type Pages = Paging & { rows: TimelineMessage[] };

/** An own message that the service may not have yet. */
export type Echo = {
  get: () => TimelineMessage;
  change: (fields: TimelineMessage) => void;
  /** The reply has come, with the service's id if it told one. */
  markStored: (messageId: string) => void;
  /** Also true where the message itself has come in place of the reply, by a frame or with a page. */
  isStored: () => boolean;
  /** Now or after what looked like a failure, whose text goes then too. */
  onceStored: (then: () => void) => void;
};

type Delivery<Result, Ready> = Pick<Deed<Result, Ready>, 'prepare' | 'send' | 'failed'> & {
  mark?: 'sending' | 'sendingVoice';
  handBack?: () => void;
};

export type Conversation = ReturnType<typeof createConversation>;

/**
 * What a private chat and a group chat have in common, without a screen: loading, scrolling, the draft and the
 * sending marks. Each method that can fail takes the text for a failure without one.
 */
export function createConversation({ askPage, readRow, enter, hearOwn, onNews }: Source) {
  const state = createStore<ConversationState>({
    messages: [],
    isLoading: true,
    hasFailed: false,
    isLoadingOlder: false,
    hasMore: true,
    error: '',
    draft: '',
    sending: false,
    sendingVoice: false,
    newBelow: 0,
  });
  const update = updaterOf(state);
  const scrolling = createEmitter<{ toEnd: { animated: boolean } }>();

  const history = createHistory();
  const paging = createLoader<Paging>();
  const cooldown = createCooldownGate(PAGING_COOLDOWN_MS);
  let isAtEnd = true;
  let isCovered = false;
  let isClosed = false;
  const waitingForReader = new Set<() => unknown>();
  /** Of the own messages that are on their way: what tells them that nobody looks on. */
  const underway = new Set<() => void>();
  let opening: Promise<unknown> | null = null;
  let catchingUp: object | null = null;

  const show = () => update({ messages: history.messages() });

  /** A message that the service has. False for one that is shown already. */
  function receive(message: TimelineMessage): boolean {
    const isNew = history.merge([message], true).length > 0;
    show();
    return isNew;
  }

  paging.subscribe(() => {
    const load = paging.get();
    const step = runningStep(load);
    update({
      isLoading: step === 'first',
      hasFailed: load.is === 'failed',
      isLoadingOlder: step === 'more',
      hasMore: load.is !== 'ready' || hasMoreChatHistory(load.data),
    });
  });

  async function ask(page: number): Promise<Pages> {
    const { list, total } = await askPage(page);
    // An empty page is the last, whatever the total says.
    return { rows: asRecords(list).map(readRow), page, loadedCount: list.length, total: list.length && total };
  }

  /** Goes back to what is shown for a reader further up, who keeps the place by it. */
  async function askNewest(signal: AbortSignal): Promise<Pages> {
    let pages = await ask(1);
    while (!isAtEnd && !signal.aborted && hasMoreChatHistory(pages) && !history.isReachedBy(pages.rows)) {
      const older = await ask(pages.page + 1);
      pages = { ...older, rows: [...older.rows, ...pages.rows], loadedCount: pages.loadedCount + older.loadedCount };
    }
    return pages;
  }

  /** Resolves with whether it has come. */
  async function loadNewest(step: 'first' | 'quiet'): Promise<boolean> {
    const shown = history.rows();
    let isJoined = false;
    let fromOthers = 0;
    async function take(signal: AbortSignal): Promise<Paging> {
      const { rows, ...reached } = await askNewest(signal);
      if (signal.aborted) return reached;
      isJoined = history.isReachedBy(rows);
      // Between the two something is missing: the older pages come again as the reader asks for them.
      if (!isJoined) history.forget(shown);
      fromOthers = history.merge(rows).filter((message) => !isSelfMessage(message)).length;
      show();
      if (!isJoined) toEnd(false);
      else if (fromOthers > 0) countBelow(fromOthers);
      return reached;
    }
    const hasCome = await paging.load(step, take, { join: (reached, held) => (isJoined ? held : reached) });
    // What the page lacks has not arrived.
    if (hasCome && state.get().error.endsWith(DOUBT)) update({ error: '消息发送失败' });
    if (step === 'quiet' && fromOthers > 0) onNews();
    return hasCome;
  }

  /** After a lost answer: whether the service has the message, or it throws where nothing tells. */
  async function isThere(echo: Echo): Promise<boolean> {
    if (state.get().isLoading) await opening;
    // To the service a look may be the reading of what others have said.
    const isInSight = !isClosed && !isCovered;
    const hasLooked = isInSight && (await loadNewest(state.get().hasFailed ? 'first' : 'quiet'));
    if (!hasLooked && !echo.isStored()) await wait(FRAME_MAY_FOLLOW_MS);
    if (hasLooked || echo.isStored()) return echo.isStored();
    // Customer service sends no frame of it: only a page can still tell that it has arrived.
    if (!isClosed) whenSeen(catchUp);
    throw new Error('Nothing tells');
  }

  /** Pages are counted from the newest message, so they shift while people talk: those without news are passed over. */
  async function takeOlder(held: Paging, signal: AbortSignal): Promise<Paging> {
    const { rows, ...next } = await ask(held.page + 1);
    const reached = { ...next, loadedCount: held.loadedCount + next.loadedCount };
    if (signal.aborted) return reached;
    const [oldest] = history.messages();
    const since = oldest ? sentAt(oldest) : Number.NaN;
    const added = history.merge(rows.filter((row) => !(sentAt(row) > since)));
    show();
    return added.length > 0 || !hasMoreChatHistory(reached) ? reached : takeOlder(reached, signal);
  }

  function tellOfFailure(step: 'first' | 'more', failed: string) {
    const failure = lastFailure(paging.get());
    if (failure?.step === step) update({ error: errorText(failure.error, failed) });
    return failure !== undefined;
  }

  function toEnd(animated = true) {
    isAtEnd = true;
    update({ newBelow: 0 });
    scrolling.emit('toEnd', { animated });
  }

  /** Counts new messages for a reader further up. With one at the end the list goes along by itself. */
  function countBelow(count = 1) {
    if (!isAtEnd) update({ newBelow: state.get().newBelow + count });
  }

  function readWhatWaits() {
    if (isCovered) return;
    const reads = [...waitingForReader];
    waitingForReader.clear();
    for (const read of reads) read();
  }

  /**
   * Each `read` runs once for all that comes in one go. Under another screen nothing is read: it waits for the reader,
   * who may never come back.
   */
  function whenSeen(read: () => unknown) {
    waitingForReader.add(read);
    void Promise.resolve().then(readWhatWaits);
  }

  /** What was said while the connection was down had no frame. */
  async function catchUp() {
    // Page 1 may have been read before the connection stood.
    if (state.get().isLoading) await opening;
    const { isLoading, hasFailed } = state.get();
    if (hasFailed) enter();
    if (isLoading || hasFailed) return;
    const turn = (catchingUp = {});
    while (turn === catchingUp) {
      await loadNewest('quiet');
      if (lastFailure(paging.get())?.step !== 'quiet') return;
      // What is said from now on would stand right after the gap, and hide it.
      await wait(CATCH_UP_AGAIN_MS);
      await new Promise<void>((resolve) => whenSeen(resolve));
    }
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    enter,

    /** Page 1. What is shown stays until it comes, and if it fails; resolves false then. */
    load: async (failed: string): Promise<boolean> => {
      update({ error: '' });
      opening = loadNewest('first');
      await opening;
      return !tellOfFailure('first', failed);
    },

    catchUp,

    /** Does nothing while a page loads or none is left. After a failure it asks for the same page. */
    loadOlder: async (failed: string) => {
      const { hasMore, hasFailed } = state.get();
      if (paging.busy || !hasMore || !cooldown.canRun()) return;
      if (hasFailed) return void enter();
      const load = paging.get();
      if (load.is !== 'ready') return;
      update({ error: '' });
      await paging.more(
        (signal) => takeOlder(load.data, signal),
        (reached) => reached,
      );
      tellOfFailure('more', failed);
    },

    /** For a chat that can't be opened: nothing will load. */
    giveUp: (error = '') => update({ isLoading: false, error }),

    isClosed: () => isClosed,

    /** Late pages change nothing any more. Sends go on. */
    close: () => {
      isClosed = true;
      for (const leave of underway) leave();
      catchingUp = null;
      paging.stop();
    },

    /** The chat is on top; returns what to call when another screen covers it. */
    uncover: () => {
      isCovered = false;
      readWhatWaits();
      return () => void (isCovered = true);
    },

    whenSeen,

    receive,

    addEcho: (message: TimelineMessage, { isSeen = true } = {}): Echo => {
      const row = history.addEcho(message, isSeen);
      const isStored = () => identityOf(row.message) !== '';
      show();
      if (isSeen) toEnd();
      return {
        get: () => row.message,
        change: (fields) => {
          history.change(row, fields);
          show();
        },
        markStored: (messageId) => {
          history.nameEcho(row, messageId);
          show();
        },
        isStored,
        onceStored: (then) => {
          const stop = state.subscribe(() => {
            if (!isStored()) return;
            stop();
            update({ error: '' });
            then();
          });
        },
      };
    },

    /**
     * Ends with the first proof that the service has the message: its answer, or the message itself, as a frame or in
     * page 1, which is read after a lost answer. The mark is held from the press itself. A failure goes to the error bar,
     * or becomes a toast for whoever has left, and `handBack` lets the user try again.
     */
    deliver: async <Result, Ready>(
      echo: Echo,
      { mark = 'sending', handBack, ...deed }: Delivery<Result, Ready>,
    ): Promise<End<Result | void> | null> => {
      update({ [mark]: true, error: '' });
      // The chat itself hears of them until it closes.
      const stopHearing = hearOwn((message) => isClosed && receive(message));
      const arrival = new Promise<void>((resolve) => echo.onceStored(resolve));
      // One for each message: none waits for another.
      const deeds = createDeeds<'send', Result | void>(toastEnd);
      const leave = deeds.attend(() => null);
      underway.add(leave);
      const end = await deeds.run('send', {
        ...deed,
        send: (ready: Ready) => Promise.race([deed.send(ready), arrival]),
        take: () => {},
        isDone: () => echo.isStored() || isThere(echo),
        doubt: DOUBT,
        repeats: true,
      });
      stopHearing();
      leave();
      underway.delete(leave);
      update({ [mark]: false });
      if (end && end.is !== 'done') {
        echo.change({ status: 'failed' });
        update({ error: end.text });
        handBack?.();
      }
      return end;
    },

    setError: (error: string) => update({ error }),
    setDraft: (draft: string) => update({ draft }),

    /** Clears or refills the field after a send, unless the user has typed since. */
    replaceDraft: (unchanged: string, draft: string) => {
      if (state.get().draft === unchanged) update({ draft });
    },

    /** What has been typed behind a text while that was on its way is the next one. */
    dropFromDraft: (text: string) => {
      const draft = state.get().draft.trimStart();
      if (draft.startsWith(text)) update({ draft: draft.slice(text.length).trimStart() });
    },

    toEnd,
    onToEnd: (scroll: (how: { animated: boolean }) => void) => scrolling.on('toEnd', scroll),

    /** After `receive`. */
    countBelow,

    setAtEnd: (atEnd: boolean) => {
      isAtEnd = atEnd;
      if (atEnd && state.get().newBelow > 0) update({ newBelow: 0 });
    },
  };
}
