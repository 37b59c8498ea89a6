import type { ApiClient, AskingClient } from "@rurove/api-client/create-client";
import {
  applyShareSettings,
  deactivateShare,
  getShareSettings,
  type ShareChange,
  type ShareKind,
  type ShareSettings,
  type ShareState,
  type ShareWriteResult,
  updateShareSettings,
} from "@rurove/api-client/resources/shares";
import { createStore, type Store } from "../../lib/store";
import { wordsNow } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { mayHaveArrived } from "../../saving/send-once";
import { underWay } from "../../saving/under-way";
import { mayPass, refusalOf } from "../../service/refusal";
import { isShareActive, sameShareSettings } from "./share-settings";

/** As long as nobody looks at it closely */
const POLL_MS = 30_000;
/** Somebody reads there who may see the meeting, and another window may change it */
const CLOSE_POLL_MS = 5000;

export type ShareStatus =
  | "loading"
  | "idle"
  | "saving"
  | "saved"
  | "stopping"
  /** A change has failed, and the service is asked how it stands. */
  | "checking"
  /** It has told; the member should look at what holds now. */
  | "checked"
  /** Reading has failed; what is shown was true a moment ago. */
  | "unread"
  /** The change was refused. */
  | "refused"
  /** The link that was to be stopped still works. */
  | "notStopped"
  /** Nobody knows whether the change was carried out. */
  | "unsure";

export interface Sharing {
  /** What the service has told last. Null also when the member may not see the meeting any more. */
  record: ShareState | null;
  /** What the member has chosen; without a choice what holds */
  settings: ShareSettings | null;
  /** Chosen, but not confirmed yet: of a share that is still to begin, or on its way */
  passcode: string | null;
  /** Of the running share, if it was set here: the service never tells it. */
  knownPasscode: string | null;
  /** The service has confirmed the link since the last start or stop began. */
  isLinkConfirmed: boolean;
  status: ShareStatus;
  /** There is no record yet, and asking again may bring one. */
  canRetryLoading: boolean;
}

const NOTHING: Sharing = {
  record: null,
  settings: null,
  passcode: null,
  knownPasscode: null,
  isLinkConfirmed: false,
  status: "loading",
  canRetryLoading: false,
};

/** While a change is on its way nothing else is sent, and what is read then says nothing. */
const WRITING: readonly ShareStatus[] = ["saving", "stopping", "checking"];

interface Wish {
  settings: ShareSettings;
  passcode?: string;
}

interface Change extends Wish {
  callers: ((isSaved: boolean) => void)[];
}

interface Write {
  send: (client: ApiClient, change: ShareChange) => Promise<ShareWriteResult>;
  wish: Wish;
  /** Nothing has overridden it. */
  isCurrent: () => boolean;
  keepsChoices: boolean;
}

/** A change whose fate isn't known yet: the next record that can be read decides. */
interface OpenQuestion {
  error: unknown;
  /** Somebody who wanted to begin keeps what was chosen for it. */
  keepsChoices: boolean;
  isDone: (record: ShareState) => boolean;
  /** When it was a stop */
  isStop?: boolean;
}

/**
 * Who else may see a meeting: follows what the service has, and changes it, one request at a time. Without a meeting it
 * does nothing.
 */
export function createShareController(
  client: AskingClient,
  sessionId: string | null,
  kind: ShareKind,
  title: () => string,
) {
  const store = createStore(NOTHING);
  /** Answers to what was asked under an earlier one are dropped: a stop overrides everything. */
  let generation = 0;
  /** The reading whose answer counts. */
  let reading: object | null = null;
  let waiting: Change | null = null;
  let question: OpenQuestion | null = null;
  let isOpen = false;
  /** Those who see by themselves what comes of a change */
  let watchers = 0;

  const id = sessionId ?? "";
  const editor = { kind: `share ${id} ${kind}`, saving: null };
  const now = store.getState;
  const isWriting = () => WRITING.includes(now().status);

  const newest = (arriving: ShareState): ShareState => {
    const { record } = now();
    return record && arriving.version < record.version ? record : arriving;
  };
  const adopted = (record: ShareState) => ({ record, settings: record.settings, passcode: null });

  const hasOwnChoices = ({ record, settings, passcode }: Sharing) =>
    record !== null &&
    settings !== null &&
    (passcode !== null || !sameShareSettings(record.settings, settings));

  /** `isAsked`: somebody wanted to know how it stands, and now sees it. */
  function takeRead(arriving: ShareState, isAsked = false): void {
    const before = now();
    const record = newest(arriving);
    const keepsChoices = question ? question.keepsChoices : hasOwnChoices(before);
    store.set({
      ...(keepsChoices && !isShareActive(record) ? { record } : adopted(record)),
      isLinkConfirmed: true,
      knownPasscode: record.version === before.record?.version ? before.knownPasscode : null,
      canRetryLoading: false,
      status: statusAfterRead(before.status, record, isAsked),
    });
    question = null;
  }

  function statusAfterRead(before: ShareStatus, record: ShareState, isAsked: boolean): ShareStatus {
    if (question?.isDone(record)) return "saved";
    if (question) return question.isStop ? "notStopped" : "checked";
    const isOver = before === "notStopped" && !record.enabled;
    return isAsked || isOver || before === "loading" || before === "unread" ? "idle" : before;
  }

  function takeReadFailure(error: unknown): void {
    const refusal = refusalOf(error);
    if (refusal.status === 403 || refusal.status === 404) {
      question = null;
      store.set({ ...NOTHING, status: "unread" });
      return;
    }
    const { record } = now();
    const isRefused = question !== null && !mayHaveArrived(question.error);
    store.set({
      // What was surely refused isn't shown as if it held.
      ...(record && isRefused && !question?.keepsChoices && adopted(record)),
      status: isRefused ? "refused" : question ? "unsure" : "unread",
      canRetryLoading: record === null && mayPass(refusal),
    });
  }

  async function read(isAsked = false): Promise<void> {
    if (!sessionId || isWriting() || waiting) return;
    const own = {};
    reading = own;
    if (!now().record) store.set({ status: "loading" });
    try {
      const record = await getShareSettings(client, id, kind);
      if (own === reading) takeRead(record, isAsked);
    } catch (error) {
      if (own === reading) takeReadFailure(error);
    }
    if (own === reading) reading = null;
  }

  /** Answers with what tells whether the write is still anybody's. */
  function beginWrite(status: ShareStatus): () => boolean {
    const own = generation;
    reading = null;
    question = null;
    store.set({ status });
    return () => own === generation;
  }

  async function request({ send, wish, isCurrent, keepsChoices }: Write): Promise<ShareState> {
    const { settings, passcode } = wish;
    const { version, policy_fingerprint } = now().record as ShareState;
    /** A link that has ended meanwhile has nothing that could be changed. */
    const isPointless = () =>
      !isCurrent() || (!keepsChoices && now().record?.effective_status === "inactive");
    return sendChange(
      {
        of: editor.kind,
        editor,
        texts: () => ({ failed: wordsNow("common.sharing")("leftUnsaved", { title: title() }) }),
        async send(client, request_id) {
          try {
            const answer = await send(client, {
              expected_version: version,
              policy_fingerprint,
              request_id,
              settings,
              ...(passcode && { passcode }),
            });
            if (answer.request_id !== request_id) throw new AnswerToAnother();
            return answer.state;
          } catch (error) {
            const done = await ask({ error, keepsChoices, isDone: isTaken(error, wish) }, isCurrent);
            if (done) return done;
            throw error;
          }
        },
        // Another request may have changed it meanwhile: what was asked then decides.
        ifLost: "tell",
        // For when it has failed, and is done again from wherever that was told.
        onDone: look,
      },
      () => watchers > 0 || isPointless(),
    );
  }

  /**
   * Before anybody is told of a failure, here or on another page, the service is asked whether the change was carried
   * out. Answers with what holds if it was.
   */
  async function ask(failed: OpenQuestion, isCurrent: () => boolean): Promise<ShareState | null> {
    if (!isCurrent()) return null;
    question = failed;
    store.set({ status: failed.isStop ? "stopping" : "checking" });
    try {
      const record = await getShareSettings(client, id, kind);
      if (!isCurrent()) return null;
      takeRead(record);
      return failed.isDone(record) ? record : null;
    } catch (error) {
      if (isCurrent()) takeReadFailure(error);
      return null;
    }
  }

  /** A code can't be read back, so nobody can tell whether it was taken. */
  const isTaken =
    (error: unknown, { settings, passcode }: Wish) =>
    (record: ShareState) =>
      !(error instanceof AnswerToAnother) &&
      !passcode &&
      isShareActive(record) &&
      sameShareSettings(record.settings, settings);

  async function start(): Promise<void> {
    const { record, settings, passcode } = now();
    if (!record || !settings || isWriting()) return;
    const isCurrent = beginWrite("saving");
    store.set({ isLinkConfirmed: false });
    const begun = await request({
      send: (client, change) => applyShareSettings(client, id, kind, { ...change, mode: "start" }),
      wish: { settings, passcode: passcode ?? undefined },
      isCurrent,
      keepsChoices: true,
    }).catch(() => null);
    if (!begun || !isCurrent()) return;
    store.set({
      ...adopted(newest(begun)),
      knownPasscode: passcode,
      isLinkConfirmed: true,
      status: "saved",
    });
  }

  function commit(settings: ShareSettings, passcode?: string): Promise<boolean> {
    const { record, status, passcode: chosen } = now();
    if (!isShareActive(record) || status === "stopping" || status === "checking")
      return Promise.resolve(false);
    // One that nobody knows to have arrived would be lost with the change that brought it.
    const unsent = isWriting() ? waiting?.passcode : (chosen ?? undefined);
    store.set({ settings, ...(passcode && { passcode }) });
    return new Promise((resolve) => {
      waiting = {
        settings,
        passcode: passcode ?? (settings.audience === "guest" ? unsent : undefined),
        callers: [...(waiting?.callers ?? []), resolve],
      };
      if (!isWriting()) void sendChanges();
    });
  }

  /** Only the newest of those that have come while another was on its way. */
  async function sendChanges(): Promise<void> {
    const isCurrent = beginWrite("saving");
    while (waiting) {
      const change: Change = waiting;
      waiting = null;
      const { settings, passcode = null } = change;
      store.set({ settings, passcode, status: "saving" });
      const isSaved = lacksCode(change) ? leaveUnsent() : await sendSettings(change, isCurrent);
      for (const resolve of change.callers) resolve(isSaved);
      if (!isCurrent()) return;
      if (!isSaved) dropWaiting();
    }
  }

  /** It was to take a change back that has arrived meanwhile, and guests need another code now. */
  const lacksCode = ({ settings, passcode }: Change): boolean =>
    settings.audience === "guest" && !passcode && now().record?.settings.audience !== "guest";
  function leaveUnsent(): false {
    const { record } = now();
    store.set({ ...(record && adopted(record)), status: "idle" });
    return false;
  }

  async function sendSettings(wish: Wish, isCurrent: () => boolean): Promise<boolean> {
    const state = await request({
      send: (client, change) => updateShareSettings(client, id, kind, change),
      wish,
      isCurrent,
      keepsChoices: false,
    }).catch(() => null);
    if (!isCurrent()) return false;
    if (!state) {
      if (wish.passcode) store.set({ knownPasscode: null });
      return false;
    }
    const record = newest(state);
    const isGuest = record.settings.audience === "guest";
    store.set({
      ...(waiting ? { record } : { ...adopted(record), status: "saved" }),
      isLinkConfirmed: true,
      knownPasscode: wish.passcode ?? (isGuest ? now().knownPasscode : null),
    });
    return true;
  }

  function dropWaiting(): void {
    for (const resolve of waiting?.callers ?? []) resolve(false);
    waiting = null;
  }

  async function stop(): Promise<void> {
    if (!now().record || now().status === "stopping") return;
    generation++;
    dropWaiting();
    const isCurrent = beginWrite("stopping");
    store.set({ isLinkConfirmed: false });
    try {
      const { state } = await sendChange(
        {
          // It waits for nothing.
          of: `end of ${editor.kind}`,
          editor,
          texts: () => ({ failed: wordsNow("common.sharing")("leftNotStopped", { title: title() }) }),
          send: (client, request_id) => deactivateShare(client, id, kind, { request_id }),
          ifLost: "again",
          onDone: look,
        },
        () => watchers > 0,
      );
      if (!isCurrent()) return;
      const record = newest(state);
      store.set({
        ...adopted(record),
        knownPasscode: null,
        isLinkConfirmed: true,
        status: record.enabled ? "notStopped" : "saved",
      });
    } catch (error) {
      if (!isCurrent()) return;
      const isDone = (record: ShareState) => !record.enabled;
      await ask({ error, keepsChoices: false, isDone, isStop: true }, isCurrent);
    }
  }

  /** A slow answer is waited for: looking again would only begin the waiting anew. */
  function look(): void {
    if (isOpen && document.visibilityState === "visible" && !reading) void read();
  }
  function lookEvery(ms: number): () => void {
    const timer = setInterval(look, ms);
    return () => clearInterval(timer);
  }

  return {
    state: store as Store<Sharing>,

    /** While its page is there; answers with the end. What was changed until then is still sent. */
    open(): () => void {
      isOpen = true;
      void read();
      const endPolling = lookEvery(POLL_MS);
      window.addEventListener("focus", look);
      document.addEventListener("visibilitychange", look);
      return () => {
        isOpen = false;
        endPolling();
        window.removeEventListener("focus", look);
        document.removeEventListener("visibilitychange", look);
        reading = null;
      };
    },
    /** While somebody reads there who may see the meeting; answers with the end. */
    watch(): () => void {
      watchers += 1;
      const { failed } = underWay().getState();
      // What was told elsewhere may not be true for long: from here on he sees how it stands.
      for (const failure of failed)
        if (failure.errand.editor?.kind === editor.kind) underWay().forget(failure);
      const endPolling = lookEvery(CLOSE_POLL_MS);
      return () => {
        watchers -= 1;
        endPolling();
      };
    },

    reload: () => read(true),
    /** Chosen for a share that is still to begin. Null takes the passcode away; without one it stays. */
    choose(settings: ShareSettings, passcode?: string | null): void {
      if (!now().record || isWriting()) return;
      store.set({ settings, status: "idle", ...(passcode !== undefined && { passcode }) });
    },
    /** The first one, before anything was chosen: whatever the member has to read stays. */
    addPasscode: (passcode: string) => store.set({ passcode }),
    start,
    /**
     * Changes a running share. Answers whether it was saved; what is chosen meanwhile is sent afterwards. Without a
     * passcode guests keep theirs; where they have none it isn't sent.
     */
    commit,
    stop,
  };
}

class AnswerToAnother extends Error {}
