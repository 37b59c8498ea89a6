import { getMinutesReview, type MinutesReview } from "@rurove/api-client/resources/minutes";
import type { EndSessionRequest } from "@rurove/api-client/resources/sessions";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { beginWaiting } from "../../awaited/begin-waiting";
import { callBack } from "../../awaited/call-back";
import { useIsHere } from "../../lib/use-is-here";
import { useTranslations } from "../../messages";
import { changed } from "../../service/changed";
import { type Refusal, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { type BeforeRun, type DraftOutcome, draftMinutes, followDraft } from "./draft-minutes";

/** Long enough to read that it's done */
const READY_SHOWN_MS = 1500;

type DraftingState =
  | { phase: "idle"; refusal: Refusal | "lost" | null }
  /** `items` once the minutes are there */
  | { phase: "waiting"; startedAt: number; items: number | null; isOvertaken?: boolean }
  | { phase: "failed"; reason: string | null };

interface DraftingOptions {
  sessionId: string;
  /** What the page knows of the meeting; null while it is being saved */
  review: MinutesReview | null;
  /** For whoever has left the page */
  title: string;
  onReview: (review: MinutesReview) => void;
  /** There are new minutes. Also called when the page has been left. */
  onDrafted?: (review: MinutesReview) => void;
}

/**
 * The drafting of a meeting's minutes, as its page shows it: one that was ordered here, or one that was found. The
 * service goes on when the page is left, and so does the waiting.
 */
export function useDrafting({ sessionId, review, title, onReview, onDrafted }: DraftingOptions) {
  const t = useTranslations("common.live.completion");
  /** Null until something happens here: what the service has on record counts */
  const [own, setOwn] = useState<DraftingState | null>(null);
  const state = own ?? stateOf(review);
  const isHere = useIsHere();
  const waiting = useRef<AbortSignal | null>(null);
  const lastRun = useRef<string | null>(null);

  const run = async (wait: (before: BeforeRun, signal: AbortSignal) => Promise<DraftOutcome>) => {
    const signal = beginWaiting(sessionId);
    waiting.current = signal;
    const before: BeforeRun = {
      version: review?.minutes?.version ?? null,
      revision: review?.minutes?.revision ?? null,
      startedAt: lastRun.current ?? review?.generation.started_at ?? null,
    };
    const outcome = await wait(before, signal).catch(() => null);
    if (!outcome || signal.aborted) return;
    waiting.current = null;
    if (outcome.kind === "ready") {
      onDrafted?.(outcome.review);
      const { title } = outcome.review.session;
      callBack(sessionId, { tabTitle: t("readyTab"), title: t("readyTitle"), body: title });
    }
    // Perhaps the meeting has another page by now.
    if (!isHere()) return changed(getMinutesReview, sessionId);
    if (outcome.kind === "refused") return setOwn({ phase: "idle", refusal: refusalOf(outcome.error) });
    if (outcome.kind === "lost") return setOwn({ phase: "idle", refusal: "lost" });
    if (outcome.kind === "failed") {
      lastRun.current = outcome.startedAt;
      return setOwn({ phase: "failed", reason: outcome.reason });
    }
    const items = outcome.review.minutes?.items.length ?? 0;
    setOwn((now) => ({ startedAt: Date.now(), ...now, phase: "waiting", items }));
    setTimeout(() => isHere() && !signal.aborted && show(outcome.review), READY_SHOWN_MS);
  };
  const show = useEffectEvent(onReview);

  /** Looks at once, and then again and again. */
  const follow = () => run((before, signal) => followDraft(getApiClient(), sessionId, before, signal));
  const foundRun = review?.generation.state === "running" ? review.generation.started_at : null;
  const followFound = useEffectEvent(() => {
    if (waiting.current) return;
    setOwn(null);
    void follow();
  });
  useEffect(() => {
    if (foundRun) followFound();
  }, [foundRun]);

  return {
    state,
    follow,
    draft(request: EndSessionRequest) {
      setOwn({ phase: "waiting", startedAt: Date.now(), items: null });
      const onOvertaken = () =>
        setOwn((now) => (now?.phase === "waiting" ? { ...now, isOvertaken: true } : now));
      return run((before, signal) =>
        draftMinutes(getApiClient(), sessionId, request, before, signal, { title, isHere, onOvertaken }),
      );
    },
  };
}

function stateOf(review: MinutesReview | null): DraftingState {
  const { state, started_at, failure_reason } = review?.generation ?? {};
  if (state === "running") {
    // By this computer's clock, which may be behind the service's.
    const startedAt = Math.min(Date.now(), Date.parse(started_at ?? "") || Date.now());
    return { phase: "waiting", startedAt, items: null };
  }
  if (review?.session.status === "failed") return { phase: "failed", reason: failure_reason ?? null };
  return { phase: "idle", refusal: null };
}

export type Drafting = ReturnType<typeof useDrafting>;
