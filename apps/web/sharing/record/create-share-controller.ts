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

interface Change {
  settings: ShareSettings;
  passcode?: string;
  callers: ((isSaved: boolean) => void)[];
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
export function createShareController(client: AskingClient, sessionId: string | null, kind: ShareKind) {
  const store = createStore(NOTHING);
  /** Answers to what was asked under an earlier one are dropped: a stop overrides everything. */
  let generation = 0;
  /** The reading whose answer counts. */
  let reading: object | null = null;
  let waiting: Change | null = null;
  let question: OpenQuestion | null = null;
  let isOpen = false;

  const id = sessionId ?? "";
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
    if (!sessionId || isWriting()) return;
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

  async function request(
    send: (client: ApiClient, change: ShareChange) => Promise<ShareWriteResult>,
    { settings, passcode }: Pick<Change, "settings" | "passcode">,
  ): Promise<ShareState> {
    const { version, policy_fingerprint } = now().record as ShareState;
    return sendChange(
      {
        of: `share ${id} ${kind}`,
        texts: () => ({ failed: wordsNow("common.sharing")("error") }),
        async send(client, request_id) {
          const answer = await send(client, {
            expected_version: version,
            policy_fingerprint,
            request_id,
            settings,
            ...(passcode && { passcode }),
          });
          if (answer.request_id !== request_id) throw new AnswerToAnother();
          return answer.state;
        },
        // Another request may have changed it meanwhile: what is asked then decides.
        ifLost: "tell",
      },
      () => isOpen,
    );
  }

  /** Before anybody is told of a failure, the service is asked whether it was carried out. */
  async function ask(failed: OpenQuestion, isCurrent: () => boolean): Promise<void> {
    question = failed;
    store.set({ status: failed.isStop ? "stopping" : "checking" });
    try {
      const record = await getShareSettings(client, id, kind);
      if (isCurrent()) takeRead(record);
    } catch (error) {
      if (isCurrent()) takeReadFailure(error);
    }
  }

  /** A code can't be read back, so nobody can tell whether it was taken. */
  const isTaken =
    (error: unknown, { settings, passcode }: Pick<Change, "settings" | "passcode">) =>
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
    const wish = { settings, passcode: passcode ?? undefined };
    try {
      const begun = await request(
        (client, change) => applyShareSettings(client, id, kind, { ...change, mode: "start" }),
        wish,
      );
      if (!isCurrent()) return;
      store.set({
        ...adopted(newest(begun)),
        knownPasscode: passcode,
        isLinkConfirmed: true,
        status: "saved",
      });
    } catch (error) {
      if (!isCurrent()) return;
      await ask({ error, keepsChoices: true, isDone: isTaken(error, wish) }, isCurrent);
    }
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

  async function sendSettings(change: Change, isCurrent: () => boolean): Promise<boolean> {
    try {
      const state = await request((client, body) => updateShareSettings(client, id, kind, body), change);
      if (!isCurrent()) return false;
      const record = newest(state);
      const isGuest = record.settings.audience === "guest";
      store.set({
        ...(waiting ? { record } : { ...adopted(record), status: "saved" }),
        isLinkConfirmed: true,
        knownPasscode: change.passcode ?? (isGuest ? now().knownPasscode : null),
      });
      return true;
    } catch (error) {
      if (!isCurrent()) return false;
      if (change.passcode) store.set({ knownPasscode: null });
      const isDone = isTaken(error, change);
      await ask({ error, keepsChoices: false, isDone }, isCurrent);
      return isCurrent() && now().status === "saved";
    }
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
          of: `end of share ${id} ${kind}`,
          texts: () => ({ failed: wordsNow("common.sharing")("notStopped") }),
          send: (client, request_id) => deactivateShare(client, id, kind, { request_id }),
          ifLost: "again",
        },
        () => isOpen,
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
  const look = () => {
    if (document.visibilityState === "visible" && !reading) void read();
  };
  function lookEvery(ms: number): () => void {
    const timer = setInterval(look, ms);
    return () => clearInterval(timer);
  }

  return {
    state: store as Store<Sharing>,

    /** While its page is there; answers with the end. */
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
        generation++;
        reading = null;
        question = null;
        dropWaiting();
        store.set(NOTHING);
      };
    },
    /** While somebody reads there who may see the meeting; answers with the end. */
    watch: () => lookEvery(CLOSE_POLL_MS),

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
