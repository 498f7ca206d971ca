import { type Fields, asRecords } from '@/core/api/readers';
import { createEmitter } from '@/core/emitter';
import { errorText } from '@/core/errors';
import { createGeneration } from '@/core/generation';
import { createLoader, lastFailure, runningStep } from '@/core/loading/loader';
import { type TimelineMessage, hasMoreChatHistory, isSelfMessage } from '@/core/realtime/messages';
import { createStore, updaterOf } from '@/core/store';

import { createCooldownGate } from './gates';
import { type History, identityOf, joinOlderPage, missingFromPage } from './history';

/** At the start of the list every move of the finger asks, also right after a failure. */
const PAGING_COOLDOWN_MS = 500;

export type ConversationState = {
  /** The service's pages, then the tail of what came since; the same array until one of them changes. */
  messages: TimelineMessage[];
  /** Page 1 is loading, or has not been asked for yet. */
  isLoading: boolean;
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
};

/** An own message that is shown before the service has it. */
export type Echo = {
  change: (fields: TimelineMessage) => void;
  /** From now on a new page 1 takes its place. */
  markStored: (messageId?: string) => void;
};

type TailEntry = { message: TimelineMessage; isStored: boolean };

export type Conversation = ReturnType<typeof createConversation>;

/**
 * What a private chat and a group chat have in common, without a screen: the history, the tail, the
 * draft and the sending marks. Each method that can fail takes the text for a failure without one.
 */
export function createConversation({ askPage, readRow }: Source) {
  const state = createStore<ConversationState>({
    messages: [],
    isLoading: true,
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

  const history = createLoader<History>();
  const paging = createCooldownGate(PAGING_COOLDOWN_MS);
  let held: History | undefined;
  let tail: TailEntry[] = [];
  /** The part of the tail that the service had when page 1 was asked for. */
  let replaced = new Set<TailEntry>();
  /** Ended by each request for page 1 and by the close: a late one would undo a newer page. */
  const catchingUp = createGeneration();
  let isAtEnd = true;
  let isCovered = false;
  const waitingForReader = new Set<() => unknown>();

  const tailMessages = (entries = tail) => entries.map(({ message }) => message);
  const storedTail = () => new Set(tail.filter(({ isStored }) => isStored));
  const joined = () => [...(held?.rows ?? []), ...tailMessages()];

  history.subscribe(() => {
    const load = history.get();
    const step = runningStep(load);
    const running = { isLoading: step === 'first', isLoadingOlder: step === 'more' };
    if (load.is !== 'ready' || load.data === held) return update(running);

    held = load.data;
    if (held.page === 1) cutTail(held.rows);
    update({ ...running, messages: joined(), hasMore: hasMoreChatHistory(held) });
    if (held.page === 1) toEnd(false);
  });

  function cutTail(page: TimelineMessage[]) {
    const later = tail.filter((entry) => !replaced.has(entry));
    const missing = missingFromPage(tailMessages(later), page, state.get().messages);
    tail = later.filter(({ message }) => missing.includes(message));
  }

  async function ask(page: number): Promise<History> {
    const { list, total } = await askPage(page);
    return { rows: asRecords(list).map((row) => readRow(row)), page, loadedCount: list.length, total };
  }

  function tellOfFailure(step: 'first' | 'more', failed: string) {
    const failure = lastFailure(history.get());
    if (failure?.step === step) update({ error: errorText(failure.error, failed) });
    return failure !== undefined;
  }

  function toEnd(animated = true) {
    isAtEnd = true;
    update({ newBelow: 0 });
    scrolling.emit('toEnd', { animated });
  }

  function isShown(message: TimelineMessage) {
    const identity = identityOf(message);
    return identity !== '' && state.get().messages.some((shown) => identityOf(shown) === identity);
  }

  function append(entry: TailEntry) {
    tail.push(entry);
    update({ messages: joined() });
  }

  return {
    get: state.get,
    subscribe: state.subscribe,

    /** Page 1. What is shown stays until it comes, and if it fails; resolves false then. */
    load: async (failed: string): Promise<boolean> => {
      catchingUp.end();
      replaced = storedTail();
      update({ error: '' });
      await history.load('first', () => ask(1));
      return !tellOfFailure('first', failed);
    },

    /**
     * What was said while the connection was down had no frame. Resolves with whether others did say something:
     * only then page 1 comes anew, so a connection that flickers never takes the reader's place away.
     */
    catchUp: async (): Promise<boolean> => {
      if (!held || state.get().isLoading) return false;
      catchingUp.end();
      const isCurrent = catchingUp.mark();
      const stored = storedTail();
      const page = await ask(1).catch(() => null);
      const isNews = (row: TimelineMessage) => identityOf(row) !== '' && !isSelfMessage(row) && !isShown(row);
      if (!isCurrent() || !page?.rows.some(isNews)) return false;
      replaced = stored;
      await history.load('quiet', async () => page);
      return true;
    },

    /** Does nothing while a page loads or none is left. After a failure it asks for the same page. */
    loadOlder: async (failed: string) => {
      if (!held || history.busy || !state.get().hasMore || !paging.canRun()) return;
      const page = held.page + 1;
      update({ error: '' });
      await history.more(
        () => ask(page),
        (older, before) => joinOlderPage(older, before, tailMessages()),
      );
      tellOfFailure('more', failed);
    },

    /** For a chat that can't be opened: nothing will load. */
    giveUp: (error = '') => update({ isLoading: false, error }),

    /** Late pages change nothing any more. Sends go on. */
    close: () => {
      catchingUp.end();
      history.stop();
    },

    /** The chat is on top; returns what to call when another screen covers it. */
    uncover: () => {
      isCovered = false;
      for (const read of waitingForReader) read();
      waitingForReader.clear();
      return () => void (isCovered = true);
    },

    /** Under another screen nothing is read: each `read` waits, once, for the reader, who may never come back. */
    whenSeen: (read: () => unknown) => {
      if (isCovered) waitingForReader.add(read);
      else read();
    },

    /** A message that the service has. False for one that is shown already. */
    receive: (message: TimelineMessage): boolean => {
      if (isShown(message)) return false;
      append({ message, isStored: true });
      return true;
    },

    addEcho: (message: TimelineMessage): Echo => {
      const entry = { message, isStored: false };
      append(entry);
      toEnd();
      function change(fields: TimelineMessage) {
        entry.message = { ...entry.message, ...fields };
        update({ messages: joined() });
      }
      return {
        change,
        markStored: (messageId) => {
          entry.isStored = true;
          if (messageId) change({ message_id: messageId });
        },
      };
    },

    /** Holds the mark, from the press itself, while `work` runs; its failure goes to the error bar. */
    send: async (failed: string, work: () => Promise<unknown>, mark: 'sending' | 'sendingVoice' = 'sending') => {
      update({ [mark]: true, error: '' });
      try {
        await work();
      } catch (error) {
        update({ error: errorText(error, failed) });
      } finally {
        update({ [mark]: false });
      }
    },

    setError: (error: string) => update({ error }),
    setDraft: (draft: string) => update({ draft }),

    /** Clears or refills the field after a send, unless the user has typed since. */
    replaceDraft: (unchanged: string, draft: string) => {
      if (state.get().draft === unchanged) update({ draft });
    },

    toEnd,
    onToEnd: (scroll: (how: { animated: boolean }) => void) => scrolling.on('toEnd', scroll),

    /** After `receive`: shows the message to a reader at the end, and counts it for one further up. */
    follow: () => (isAtEnd ? toEnd() : update({ newBelow: state.get().newBelow + 1 })),

    setAtEnd: (atEnd: boolean) => {
      isAtEnd = atEnd;
      if (atEnd && state.get().newBelow > 0) update({ newBelow: 0 });
    },
  };
}
