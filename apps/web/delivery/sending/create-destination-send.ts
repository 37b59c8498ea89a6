import type { AskingClient } from "@rurove/api-client/create-client";
import {
  type DestinationTarget,
  type DestinationView,
  executeMinutesDestination,
  getMinutesDestination,
  retryDestinationResult,
} from "@rurove/api-client/resources/minutes-destinations";
import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { pause } from "../../awaited/ask-until";
import { connectorProviderLabels } from "../../connectors/connector-providers";
import { createStore } from "../../lib/store";
import { notArrivedAt } from "../../saving/change-texts";
import { inTurn, sendChange } from "../../saving/send-change";
import { mayHaveArrived } from "../../saving/send-once";
import { refusalOf } from "../../service/refusal";
import { type DestinationChoice, destinationChoiceKey } from "./destination-choice";
import { haveComeToNothing, isOnItsWay, isRetryable, resultsAt, resultsOf } from "./destination-results";
import { needsReconnect } from "./needs-reconnect";

/** Documents are there within seconds, recordings take their time. */
const QUICK_LOOKS = 5;
const QUICK_LOOK_MS = 2000;
const LOOK_MS = 5000;
const LONGEST_FOLLOW_MS = 10 * 60_000;

export interface ApprovedMinutes {
  sessionId: string;
  meetingTitle: string;
  version: number;
  /** The account that they are sent with */
  bindingId: string;
  provider: ConnectorProvider;
}

export interface DestinationSendState {
  /** What can be sent and what became of it; null until the service has told */
  view: DestinationView | null;
  /** The place used last when the dialog opened; every send makes the service name another */
  lastTarget: DestinationTarget | null;
  /** Why nothing can be sent at all */
  trouble: "reconnect" | "loadFailed" | null;
  /** "accepted" for the first seconds, in which most documents arrive */
  step: "idle" | "posting" | "accepted";
  /** The results of the last press, in the order in which they were sent */
  tracked: readonly string[];
  /** By the key of each choice that was accepted here: its results */
  accepted: Readonly<Record<string, readonly string[]>>;
  /** What became of the last press, by the key of its choice or the id of the result that was to be tried again */
  failure: { wish: string; kind: "failed" | "unconfirmed" | "outdated" } | null;
  /** Nobody looks any longer, though something is still on its way */
  gaveUp: boolean;
}

export type DestinationSend = ReturnType<typeof createDestinationSend>;

/**
 * Sends approved minutes to a place outside and follows what becomes of them. Whatever happens to an answer, each choice
 * is carried out once, and nothing is called done or failed that the service hasn't called so.
 */
export function createDestinationSend(
  client: AskingClient,
  { sessionId, meetingTitle, version, bindingId, provider }: ApprovedMinutes,
) {
  const { getState, subscribe, set } = createStore<DestinationSendState>({
    view: null,
    lastTarget: null,
    trouble: null,
    step: "idle",
    tracked: [],
    accepted: {},
    failure: null,
    gaveUp: false,
  });
  /** Ends with the dialog; what was sent goes on without it. */
  const open = new AbortController();
  const sending = {
    of: JSON.stringify(["sending", sessionId, version, bindingId]),
    texts: notArrivedAt(connectorProviderLabels[provider], meetingTitle),
  };
  const isOpen = () => !open.signal.aborted;
  let following = new AbortController();
  let reads = 0;
  /** The results at the place that was sent to last. Pressed again after a lost answer, it is the same wish. */
  let thereBefore: readonly string[] = [];

  const read = async (): Promise<DestinationView> => {
    const own = ++reads;
    const view = await getMinutesDestination(client, sessionId, bindingId, version);
    const { view: earlier, lastTarget } = getState();
    if (own === reads) set({ view, lastTarget: earlier ? lastTarget : view.last_target });
    return view;
  };

  /** Tells whether nothing can be sent before the account is connected again. */
  const isCutOff = async (error: unknown): Promise<boolean> => {
    const isSo = await needsReconnect(client, bindingId, error);
    if (isSo) set({ trouble: "reconnect", step: "idle" });
    return isSo;
  };

  /** Everything that was pressed here has an outcome. */
  const isSettled = (): boolean => {
    const { view, tracked } = getState();
    const known = resultsOf(view, tracked);
    return known.length === tracked.length && !known.some(isOnItsWay);
  };
  /** So has what was sent before the dialog opened. */
  const isQuiet = (): boolean => isSettled() && !getState().view?.previous.some(isOnItsWay);

  /** Looks until everything has an outcome, also what was sent before the dialog opened. */
  const follow = async () => {
    following.abort();
    following = new AbortController();
    const signal = AbortSignal.any([open.signal, following.signal]);
    const end = Date.now() + LONGEST_FOLLOW_MS;
    for (let looks = 1; Date.now() < end; looks++) {
      await pause(looks <= QUICK_LOOKS ? QUICK_LOOK_MS : LOOK_MS, signal);
      const isKnown = await read().then(
        () => true,
        async (error) => {
          if (await isCutOff(error)) following.abort();
          return false;
        },
      );
      signal.throwIfAborted();
      const isCalm = (isKnown && isSettled()) || looks === QUICK_LOOKS;
      if (isCalm && getState().step === "accepted") set({ step: "idle" });
      if (isKnown && isQuiet()) return;
    }
    set({ gaveUp: true });
  };
  const beginFollowing = () => {
    set({ gaveUp: false });
    // Ended by something newer, or with the dialog
    follow().catch(() => undefined);
  };

  const accept = (tracked: readonly string[]) => {
    set({ step: "accepted", tracked, failure: null });
    void read().catch(() => undefined);
    beginFollowing();
  };
  const fail = (wish: string, error: unknown) =>
    set({ step: "idle", failure: { wish, kind: mayHaveArrived(error) ? "unconfirmed" : "failed" } });

  return {
    getState,
    subscribe,
    dispose: () => open.abort(),

    async load(): Promise<void> {
      // Whoever comes back while it is being sent would see nothing of it, and send once more.
      set({ trouble: null, step: "posting" });
      await inTurn(sending.of, async () => {});
      set({ step: "idle" });
      try {
        await read();
        if (!isQuiet()) beginFollowing();
      } catch (error) {
        if (!(await isCutOff(error))) set({ trouble: "loadFailed" });
      }
    },

    /** For whoever asks for places with the same account. */
    report: (error: unknown) => void isCutOff(error),

    async send(choice: DestinationChoice): Promise<void> {
      const key = destinationChoiceKey(choice);
      const { view, step, accepted, failure } = getState();
      const earlier = accepted[key];
      if (step !== "idle" || (earlier && !haveComeToNothing(resultsOf(view, earlier)))) return;
      set({ step: "posting", failure: null });
      const request = { ...choice, version, binding_id: bindingId };
      if (failure?.wish !== key) thereBefore = resultsAt(view, choice.target_id).map(({ id }) => id);
      try {
        const {
          outbox_id,
          transcript_outbox_id,
          audio_outbox_ids = [],
        } = await sendChange(
          {
            ...sending,
            // Who sees that it has arrived and presses again wants it once more.
            wish: JSON.stringify([sending.of, key, thereBefore]),
            send: (whole, request_key) =>
              executeMinutesDestination(whole, sessionId, { ...request, request_key }),
            ifLost: "again",
          },
          isOpen,
        );
        const ids = [outbox_id, transcript_outbox_id, ...audio_outbox_ids].filter((id): id is string =>
          Boolean(id),
        );
        set({ accepted: { ...getState().accepted, [key]: ids } });
        accept(ids);
      } catch (error) {
        if (await isCutOff(error)) return;
        if (refusalOf(error).kind === "conflict") {
          const now = await read().catch(() => null);
          const there = resultsAt(now, choice.target_id);
          // Something else is on its way there: that it is says why, and this press has not failed.
          if (there.some((one) => isOnItsWay(one) || one.state === "unknown")) {
            set({ step: "idle" });
            beginFollowing();
            return;
          }
          // A colleague has made a draft of them, or a newer version.
          if (now && there.length === resultsAt(view, choice.target_id).length)
            return set({ step: "idle", failure: { wish: key, kind: "outdated" } });
        }
        fail(key, error);
      }
    },

    /** `shown` are the results among which the member has chosen this one: they stay in sight. */
    async retry(id: string, shown: readonly string[]): Promise<void> {
      if (getState().step !== "idle") return;
      set({ step: "posting", failure: null });
      try {
        await sendChange<unknown>(
          {
            ...sending,
            send: (whole) => retryDestinationResult(whole, sessionId, id),
            async ifLost() {
              const [result] = resultsOf(await read(), [id]);
              // Otherwise it has been tried again all the same, by this press or from somewhere else.
              return result && !isRetryable(result) ? result : null;
            },
          },
          isOpen,
        );
      } catch (error) {
        if (!(await isCutOff(error))) fail(id, error);
        return;
      }
      accept([...new Set([...shown, id])]);
    },
  };
}
