import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { EndSessionRequest } from "@rurove/api-client/resources/sessions";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { notifyWhenHidden } from "../../desktop/notifications";
import { useTranslations } from "../../messages";
import { type Refusal, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { type BeforeRun, type DraftOutcome, draftMinutes, followDraft } from "./draft-minutes";

/** Long enough to read that it's done */
const READY_SHOWN_MS = 1500;

type DraftingState =
  | { phase: "idle"; refusal: Refusal | "lost" | null }
  /** `items` once the minutes are there */
  | { phase: "waiting"; startedAt: number; items: number | null }
  | { phase: "failed"; reason: string | null };

interface DraftingOptions {
  sessionId: string;
  /** What the page knows of the meeting; null while it is being saved */
  review: MinutesReview | null;
  title: string;
  onReview: (review: MinutesReview) => void;
}

/** One drafting of minutes, as a page shows it. The service goes on when the page is left. */
export function useDrafting({ sessionId, review, title, onReview }: DraftingOptions) {
  const t = useTranslations("common.live.completion");
  const isFound = review?.generation.state === "running";
  const [state, setState] = useState<DraftingState>(() =>
    isFound
      ? { phase: "waiting", startedAt: startOf(review), items: null }
      : { phase: "idle", refusal: null },
  );
  const running = useRef<AbortController | null>(null);
  const lastRun = useRef<string | null>(null);

  const run = async (wait: (before: BeforeRun, signal: AbortSignal) => Promise<DraftOutcome>) => {
    running.current?.abort();
    running.current = new AbortController();
    const { signal } = running.current;
    const before: BeforeRun = {
      version: review?.minutes?.version ?? null,
      revision: review?.minutes?.revision ?? null,
      startedAt: lastRun.current ?? review?.generation.started_at ?? null,
    };
    const outcome = await wait(before, signal).catch(() => null);
    if (!outcome || signal.aborted) return;
    if (outcome.kind === "refused") return setState({ phase: "idle", refusal: refusalOf(outcome.error) });
    if (outcome.kind === "lost") return setState({ phase: "idle", refusal: "lost" });
    if (outcome.kind === "failed") {
      lastRun.current = outcome.startedAt;
      return setState({ phase: "failed", reason: outcome.reason });
    }
    const items = outcome.review.minutes?.items.length ?? 0;
    setState((now) => ({ startedAt: Date.now(), ...now, phase: "waiting", items }));
    notifyWhenHidden({ tabTitle: t("readyTab"), title: t("readyTitle"), body: title });
    setTimeout(() => !signal.aborted && show(outcome.review), READY_SHOWN_MS);
  };
  const show = useEffectEvent(onReview);

  /** Looks at once, and then again and again. */
  const follow = () => run((before, signal) => followDraft(getApiClient(), sessionId, before, signal));
  const followFound = useEffectEvent(() => void (isFound && follow()));
  useEffect(() => {
    followFound();
    return () => running.current?.abort();
  }, []);

  return {
    state,
    follow,
    draft(request: EndSessionRequest) {
      setState({ phase: "waiting", startedAt: Date.now(), items: null });
      return run((before, signal) => draftMinutes(getApiClient(), sessionId, request, before, signal));
    },
  };
}

/** By this computer's clock, which may be behind the service's. */
const startOf = ({ generation }: MinutesReview): number =>
  Math.min(Date.now(), Date.parse(generation.started_at ?? "") || Date.now());
