import { ofMember, ofSession } from "../lib/of-session";
import { newRequestId } from "../lib/request-id";
import { createStore, type Store } from "../lib/store";
import { isPageLeft, nextPage } from "../navigation/page-on-screen";
import { mayPass, refusalOf } from "../service/refusal";

/** What the member reads about a change that nobody waits for any more. */
export interface ChangeTexts {
  /** Left out where everybody sees it anyway. */
  done?: string;
  failed: string;
}

/** Something on its way to the service */
export interface Errand<Editor = unknown> {
  /** What it does, where its words could also be about something else */
  of?: string;
  texts: () => ChangeTexts;
  /** Somebody is there who will see by himself what comes of it, or what has failed is tried again without him. */
  isWaitedFor: (error?: unknown) => boolean;
  /** Goes on where it has stopped. Rejects, or answers with false, when that came to nothing. */
  again: () => Promise<unknown>;
  /** Where it was typed: the next editor of this kind may go on with it. */
  editor?: { kind: string; saving: Editor };
}

export interface Failure {
  id: string;
  errand: Errand;
  /** Asked once more, the service would say the same. */
  isFinal: boolean;
}

interface UnderWayState {
  running: readonly Errand[];
  /** Told until the member has dealt with them */
  failed: readonly Failure[];
  /** The last one that nobody has waited for */
  done: ChangeTexts | null;
  /** How many have come to nothing, whoever has told it */
  failures: number;
}

export interface UnderWay extends Store<UnderWayState> {
  /** Sees to it that the member learns how it ends. */
  follow(running: Promise<unknown>, errand: Errand): void;
  retry(failure: Failure): void;
  forget(failure: Failure): void;
  /** For an editor that goes on with it: from then on it tells the member itself. */
  takeBack<Editor>(kind: string, isWanted?: (editor: Editor) => boolean): Editor | undefined;
  isUnderWay(kind: string): boolean;
}

const session = ofSession(() => ({}));

export function createUnderWay(): UnderWay {
  /** An editor can keep what is typed only as long as its session: after that the next one goes on from what it kept. */
  const sessions = new WeakMap<Errand, object>();
  const { getState, subscribe, set } = createStore<UnderWayState>({
    running: [],
    failed: [],
    done: null,
    failures: 0,
  });
  const forget = (failure: Failure) =>
    set({ failed: getState().failed.filter((other) => other !== failure) });
  /** Whoever has done it anew by himself reads no longer that it wasn't done, and can't do it twice. */
  const without = ({ of, texts }: Errand) =>
    getState().failed.filter(({ errand }) => errand.of !== of || errand.texts().failed !== texts().failed);

  const end = (
    errand: Errand,
    failure: { error: unknown; isSignedOut: boolean; isFinal: boolean } | null,
  ): void => {
    // With the session its page goes, too.
    const isWaitedFor = errand.isWaitedFor(failure?.error) && !failure?.isSignedOut;
    // What a page says that was left goes with it, as soon as the next one is ready.
    if (isWaitedFor && isPageLeft()) return void nextPage().then(() => end(errand, failure));
    set({
      running: getState().running.filter((other) => other !== errand),
      failed: without(errand),
      failures: getState().failures + (failure ? 1 : 0),
    });
    if (isWaitedFor) return;
    if (failure)
      set({ failed: [...getState().failed, { id: newRequestId(), errand, isFinal: failure.isFinal }] });
    else if (errand.texts().done) set({ done: errand.texts() });
  };

  return {
    getState,
    subscribe,
    follow(running, errand) {
      sessions.set(errand, session());
      set({ running: [...getState().running, errand] });
      // Asked as soon as it has ended: whoever waits for it goes on then, and may close what he sees it in.
      running.then(
        // It waits for the member.
        (answer) => end(errand, answer === false ? { error: null, isSignedOut: false, isFinal: true } : null),
        (error: unknown) => {
          const refusal = refusalOf(error);
          const isSignedOut = refusal.kind === "signedOut";
          end(errand, { error, isSignedOut, isFinal: !isSignedOut && !mayPass(refusal) });
        },
      );
    },
    forget,
    retry(failure) {
      forget(failure);
      void failure.errand.again().catch(() => {});
    },
    takeBack<Editor>(kind: string, isWanted: (editor: Editor) => boolean = () => true) {
      const { running, failed } = getState();
      const isIt = ({ editor }: Errand) => editor?.kind === kind && isWanted(editor.saving as Editor);
      const failure = failed.find(({ errand }) => isIt(errand));
      if (failure) forget(failure);
      const errand = failure?.errand ?? running.find(isIt);
      if (errand && sessions.get(errand) === session()) return errand.editor?.saving as Editor | undefined;
    },
    isUnderWay: (kind) => getState().running.some(({ editor }) => editor?.kind === kind),
  };
}

/** Those of whoever is signed in, also when his session was lost meanwhile. */
export const underWay = ofMember(createUnderWay);
