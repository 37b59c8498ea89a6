import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import type { KeptDraft } from "../kept-here/kept-draft";
import { createStore, type Store } from "../lib/store";
import { refusalOf } from "../service/refusal";
import { lastingClient } from "../service/registry";
import { mayHaveArrived, sendOnce } from "./send-once";
import { type ChangeTexts, type Errand, underWay } from "./under-way";

/** How one kind of record is edited. `Stored` is what the service has, `Text` what somebody types. */
export interface EditedRecord<Stored, Text> {
  read(client: AskingClient): Promise<Stored>;
  /** Puts the text in the place of `over`, and is refused with a conflict when that is no longer the newest. */
  save(text: Text, over: Stored, client: ApiClient): Promise<Stored>;
  /** What the member reads when its editor has gone */
  texts(text: Text): ChangeTexts;
  /** Somebody is there who tells what could not be saved: whoever shows it, unless this says otherwise. */
  isWaitedFor?: () => boolean;
  /** For an editor that goes on with what an earlier one has left */
  editor?: () => Errand["editor"];
  textOf(stored: Stored): Text;
  /** Asked with every key. What the service changes by itself, such as spaces at the end, makes no difference. */
  isSame(one: Text, other: Text): boolean;
  /** What was changed here and elsewhere since `from`, in one text; null when both have changed the same words. */
  join(from: Text, mine: Text, theirs: Text): Text | null;
  /** False for what is half written: it waits for the next save. */
  isReady?(text: Text): boolean;
  /** The service never refuses a text for being outdated: what it has is read before each save. */
  readsFirst?: boolean;
  /** Asked before a record is replaced; false leaves everything as it is. */
  mayReplace?(stored: Stored): boolean | Promise<boolean>;
  /** Takes every newer record: the owner keeps it. */
  onStored?(stored: Stored): void;
}

/** What outlives the page: the text, what it began with, and what was sent without an answer. */
export interface KeptText<Text> {
  text: Text;
  from: Text;
  unanswered: readonly Text[];
}

export type SavingProblem =
  /** The same words were changed elsewhere. `text`, `from` and `stored` have all there is to choose from. */
  { kind: "conflict" } | { kind: "failed"; error: unknown };

export interface SavingState<Stored, Text> {
  /** What is on the screen */
  text: Text;
  /** The stored text that it was made from */
  from: Text;
  /** The newest record that is known here */
  stored: Stored;
  hasChanges: boolean;
  isSaving: boolean;
  problem: SavingProblem | null;
}

export interface Saving<Stored, Text> extends Store<SavingState<Stored, Text>> {
  /** Works at any time, also while something is being saved. */
  type(change: (text: Text) => Text): void;
  /** True once the service has all that was typed, also what was typed while this took its time. */
  save(): Promise<boolean>;
  /** Takes a record that somebody else has read. What was typed here stays. */
  follow(stored: Stored): void;
  /** Goes on with what an earlier page has left behind; false when nothing was. */
  resume(): Promise<boolean>;
  /** Ends a conflict with the text that was made of both. */
  settle(text: Text): void;
  /** Goes back to one's own text; the conflict comes back with the next save. */
  dismissProblem(): void;
  /** Throws away what was typed here. What is being saved was asked for: it goes on, with all that was typed meanwhile. */
  discard(): void;
}

const MOST_REFUSALS = 4;

/** Everything between the keys somebody presses and the record that the service has. */
export function createSaving<Stored, Text>(
  record: EditedRecord<Stored, Text>,
  stored: Stored,
  kept: KeptDraft<KeptText<Text>>,
): Saving<Stored, Text> {
  const { textOf, isSame, join } = record;
  const getClient = lastingClient();
  const begun = textOf(stored);
  const store = createStore<SavingState<Stored, Text>>({
    text: begun,
    from: begun,
    stored,
    hasChanges: false,
    isSaving: false,
    problem: null,
  });
  const { getState, set } = store;
  /** Texts that may have arrived: finding one of them stored is no conflict. */
  let unanswered: readonly Text[] = [];
  /** Until somebody types or reads it, what is kept is an earlier page's, and nothing may be written over it. */
  let isKeptOurs = false;
  /** `stored` has words that could not be joined with those here. */
  let isBehind = false;
  let saving: Promise<boolean> | null = null;
  /** One after the other: each time somebody else was faster. */
  let refusals = 0;

  const put = (change: Partial<SavingState<Stored, Text>>) => {
    const { text, from } = { ...getState(), ...change };
    const hasChanges = !isSame(text, from);
    set({ ...change, hasChanges });
    if (isKeptOurs) kept.write(hasChanges ? { text, from, unanswered } : null);
  };
  const goOnFrom = (newest: Stored, from: Text, text: Text) => {
    isBehind = false;
    put({ stored: newest, from, text });
  };

  /** Goes on from a newer record. False when the member has to choose between the texts. */
  const take = (newest: Stored): boolean => {
    const { text, from, hasChanges } = getState();
    const theirs = textOf(newest);
    if (!isSame(from, theirs)) {
      const isOurs = [text, ...unanswered].some((known) => isSame(known, theirs));
      const joined = isOurs ? text : hasChanges ? join(from, text, theirs) : theirs;
      isBehind = joined === null;
      if (joined === null) {
        set({ stored: newest });
        return false;
      }
      unanswered = [];
      goOnFrom(newest, theirs, joined);
    } else goOnFrom(newest, from, text);
    return true;
  };

  const learn = (newest: Stored) => {
    take(newest);
    record.onStored?.(newest);
  };

  /** Takes the record that was made of `sent`. What was typed meanwhile stays, on top of it. */
  const accept = (answer: Stored, sent: Text) => {
    const { text } = getState();
    const theirs = textOf(answer);
    unanswered = [];
    // Long texts share most of their parts with what is typed, and are kept with every key.
    if (isSame(sent, theirs)) goOnFrom(answer, sent, text);
    else goOnFrom(answer, theirs, isSame(text, sent) ? theirs : (join(sent, text, theirs) ?? text));
  };

  const send = async (): Promise<void> => {
    const { text, stored: over } = getState();
    const before = unanswered;
    unanswered = [...before.filter((known) => !isSame(known, text)), text];
    put({ isSaving: true });
    let instead: { stored: Stored } | null = null;
    try {
      const { stored: answer } = await sendOnce(
        getClient(),
        {
          send: async (client) => ({ stored: await record.save(text, over, client) }),
          async ifLost(client) {
            instead = { stored: await record.read(client) };
            return isSame(textOf(instead.stored), text) ? instead : null;
          },
        },
        "",
      );
      refusals = 0;
      accept(answer, text);
      record.onStored?.(answer);
    } catch (error) {
      const newest = instead as { stored: Stored } | null;
      // The service may have another reason, which lasts.
      if (newest && refusalOf(error).kind === "conflict" && ++refusals < MOST_REFUSALS)
        return learn(newest.stored);
      if (!mayHaveArrived(error)) unanswered = before;
      put({});
      throw error;
    } finally {
      set({ isSaving: false });
    }
  };

  const readFirst = async (): Promise<void> => {
    set({ isSaving: true });
    try {
      learn(await record.read(getClient()));
    } finally {
      set({ isSaving: false });
    }
  };

  const saveAll = async (): Promise<boolean> => {
    set({ problem: null });
    refusals = 0;
    try {
      if (record.readsFirst && getState().hasChanges) await readFirst();
      while (getState().hasChanges) {
        const { stored: newest, text } = getState();
        if (record.isReady?.(text) === false) return false;
        if (isBehind && !take(newest)) {
          set({ problem: { kind: "conflict" } });
          return false;
        }
        if (record.mayReplace && !(await record.mayReplace(newest))) return false;
        await send();
      }
      return true;
    } catch (error) {
      set({ problem: { kind: "failed", error } });
      throw error;
    }
  };

  const save = (): Promise<boolean> => {
    if (saving) return saving;
    const isNeeded = getState().hasChanges;
    const running = saveAll();
    const own = running
      .catch(() => false)
      .finally(() => {
        saving = null;
      });
    saving = own;
    const editor = record.editor?.();
    if (isNeeded)
      underWay().follow(running, {
        of: editor?.kind,
        texts: () => record.texts(getState().text),
        isWaitedFor: record.isWaitedFor ?? store.isWatched,
        again: save,
        editor,
      });
    return own;
  };

  return {
    getState,
    subscribe: store.subscribe,
    type(change) {
      isKeptOurs = true;
      put({ text: change(getState().text) });
    },
    save,
    follow(newest) {
      // The answer to what is on its way is newer, or says what has changed.
      if (saving || newest === getState().stored) return;
      if (take(newest) && getState().problem?.kind === "conflict") set({ problem: null });
    },
    async resume() {
      const left = await kept.read();
      isKeptOurs = true;
      // Whoever was faster than the storage goes on with what is on the screen.
      if (!left || getState().hasChanges || saving) return false;
      unanswered = left.unanswered;
      set({ text: left.text, from: left.from, hasChanges: true });
      take(getState().stored);
      return getState().hasChanges;
    },
    settle(text) {
      const { stored: newest } = getState();
      goOnFrom(newest, textOf(newest), text);
      set({ problem: null });
    },
    dismissProblem: () => set({ problem: null }),
    discard() {
      const { stored: newest, isSaving } = getState();
      if (isSaving) return;
      isKeptOurs = true;
      const text = textOf(newest);
      goOnFrom(newest, text, text);
      set({ problem: null });
    },
  };
}
