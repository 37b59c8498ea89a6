import { ApiClientError, type AskingClient } from "@rurove/api-client/create-client";
import { awaitMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import {
  type EndSessionRequest,
  type EndSessionResult,
  endSession,
} from "@rurove/api-client/resources/sessions";
import { listMinutesTemplates, listMyTemplates } from "@rurove/api-client/resources/templates";
import { askUntil, pause, pauseBefore } from "../../awaited/ask-until";
import { wordsNow } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { changed } from "../../service/changed";
import { refusalOf } from "../../service/refusal";

/** By then the service knows of a request that reached it. */
const TAKEN_UP_AFTER_MS = 10_000;

export const TEMPLATE_GONE = "template_gone";

export type DraftOutcome =
  | { kind: "ready"; review: MinutesReview }
  | { kind: "failed"; reason: string | null; startedAt: string | null }
  | { kind: "refused"; error: unknown }
  /** The request never took effect. */
  | { kind: "lost" };

/** What there was before: an old failure or an old draft says nothing about the new run. */
export interface BeforeRun {
  version: number | null;
  /** Counts what was saved within the version */
  revision: number | null;
  startedAt: string | null;
}

/** Where they were ordered. It goes on looking by itself for as long as it is there. */
interface OrderingPage {
  title: string;
  isHere: () => boolean;
  /** Somebody else was faster: the minutes are being made with other settings. */
  onOvertaken: () => void;
}

/**
 * Has the minutes drafted and waits for them. No answer is no failure: what the service has on record decides. Rejects
 * when `signal` fires, or the meeting is no longer the member's to see.
 */
export async function draftMinutes(
  client: AskingClient,
  sessionId: string,
  request: EndSessionRequest,
  before: BeforeRun,
  signal: AbortSignal,
  { title, isHere, onOvertaken }: OrderingPage,
): Promise<DraftOutcome> {
  // The service compares versions only: corrections saved within this one would be hidden by the next.
  if (request.expected_version !== undefined && (await isOutdated(client, sessionId, before)))
    return {
      kind: "refused",
      error: new ApiClientError(409, "conflict", "", { message_key: "minutes_changed" }),
    };
  const askedAt = Date.now();
  let isUnderWay = false;
  try {
    const { status, failure_reason } = await sendChange<EndSessionResult>(
      {
        of: `minutes ${sessionId}`,
        texts: () => ({ failed: wordsNow("common.review")("draftLeft", { title }) }),
        send: (whole) => endSession(whole, sessionId, request),
        async ifLost(asking) {
          if (isHere()) throw new Error("Its page looks for longer");
          const { generation } = await awaitMinutesReview(asking, sessionId);
          return generation.started_at === before.startedAt ? null : { status: "generating" };
        },
      },
      isHere,
    );
    if (status === "failed") return { kind: "failed", reason: failure_reason ?? null, startedAt: null };
    if (status === "stopped") return { kind: "lost" };
    isUnderWay = status === "generating";
  } catch (error) {
    if (isRefusal(error)) return { kind: "refused", error: await namedIfGone(client, sessionId, error) };
    if (refusalOf(error).kind === "conflict") onOvertaken();
  }
  if (isUnderWay) await pause(pauseBefore(0), signal);
  return followDraft(client, sessionId, before, signal, isUnderWay ? null : askedAt);
}

/** Others may have deleted the meeting, or only the template that was chosen for it. */
async function namedIfGone(client: AskingClient, sessionId: string, error: unknown): Promise<unknown> {
  if (refusalOf(error).kind !== "notFound") return error;
  const isMeetingThere = await awaitMinutesReview(client, sessionId).then(
    () => true,
    () => false,
  );
  if (!isMeetingThere) return error;
  changed(listMinutesTemplates);
  changed(listMyTemplates);
  return new ApiClientError(404, "not_found", "", { message_key: TEMPLATE_GONE });
}

async function isOutdated(client: AskingClient, sessionId: string, shown: BeforeRun): Promise<boolean> {
  const minutes = (await awaitMinutesReview(client, sessionId).catch(() => null))?.minutes;
  // An approval counts as a change, too, but the service refuses that itself and says why.
  if (!minutes || minutes.status === "approved") return false;
  return minutes.version === shown.version && minutes.revision !== shown.revision;
}

/** Waits for the run that is under way; with `askedAt` nobody knows yet whether there is one. */
export const followDraft = (
  client: AskingClient,
  sessionId: string,
  before: BeforeRun,
  signal: AbortSignal,
  askedAt: number | null = null,
): Promise<DraftOutcome> =>
  askUntil(
    () => awaitMinutesReview(client, sessionId),
    (review) => outcomeOf(review, before, askedAt),
    signal,
  );

function outcomeOf(review: MinutesReview, before: BeforeRun, askedAt: number | null): DraftOutcome | null {
  const { state, started_at: startedAt, failure_reason: reason } = review.generation;
  if (state === "running") return null;
  if (state === "failed" && (askedAt === null || startedAt !== before.startedAt))
    return { kind: "failed", reason, startedAt };
  if (review.minutes && review.minutes.version !== before.version) return { kind: "ready", review };
  return askedAt === null || Date.now() - askedAt >= TAKEN_UP_AFTER_MS ? { kind: "lost" } : null;
}

/** A conflict that names no key means that a run is under way; a gateway's time-out says nothing about the service. */
function isRefusal(error: unknown): boolean {
  const { kind, key, status } = refusalOf(error);
  if (status === null || [408, 502, 504].includes(status)) return false;
  return kind !== "conflict" || key !== null;
}
