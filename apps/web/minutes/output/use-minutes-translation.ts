import {
  createMinutesTranslation,
  getMinutesTranslation,
  listMinutesTranslations,
  type MinutesTranslation,
} from "@rurove/api-client/resources/minutes-translations";
import { useEffect, useRef, useState } from "react";
import { storedText } from "../../lib/stored-choice";
import { useStoredState } from "../../lib/use-stored-state";
import { mayPass, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { useMyQuota } from "../../service/usage";
import { useAnswer } from "../../service/use-answer";
import type { MinutesVersionOnScreen } from "./use-minutes-document";

export const lastMinutesLanguage = storedText("dk.review.translationLanguage");

export type TranslationProblem = "failed" | "tooLong" | "incident" | "unknown" | "seat" | "credits";

/** "unknown": the service may have done the work all the same. */
function problemOf(error: unknown): TranslationProblem {
  const { kind, key } = refusalOf(error);
  if (kind === "seatRequired") return "seat";
  if (kind === "creditsUsedUp") return "credits";
  if (kind === "incident") return "incident";
  if (key === "minutes_translation.too_long") return "tooLong";
  return key === "minutes_translation.failed" || kind === "unavailable" ? "failed" : "unknown";
}

interface Attempt {
  /** The revision that was on screen */
  of: string;
  language: string;
  problem: TranslationProblem | null;
}

/** A machine translation that only the member sees. Approval, files and copies keep to the original. */
export function useMinutesTranslation({ sessionId, version, revision, language }: MinutesVersionOnScreen) {
  const of = `${sessionId}:${version}:${revision}`;
  const now = useRef(of);
  now.current = of;
  const list = useAnswer(listMinutesTranslations, sessionId, version);
  const made = list.data?.translations ?? [];
  // Every save outdates them.
  const { refetch } = list;
  const listed = useRef(revision);
  useEffect(() => {
    if (listed.current !== revision) void refetch();
    listed.current = revision;
  }, [revision, refetch]);
  const quota = useMyQuota();

  const [lastTarget, setLastTarget] = useStoredState(lastMinutesLanguage);
  const [opened, setOpened] = useState<{ of: string; translation: MinutesTranslation } | null>(null);
  const [attempt, setAttempt] = useState<Attempt | null>(null);
  const present = attempt?.of === of ? attempt : null;
  // Whoever is shown what somebody else has changed must see the change.
  const shown = opened?.of === of ? opened.translation : null;

  /** Late answers, for minutes that are no longer on screen, are dropped. */
  const run = async (target: string, read: () => Promise<MinutesTranslation>) => {
    setLastTarget(target);
    setAttempt({ of, language: target, problem: null });
    try {
      const translation = await read();
      if (now.current !== of) return;
      setOpened({ of, translation });
      setAttempt(null);
      void refetch();
    } catch (error) {
      if (now.current === of) setAttempt({ of, language: target, problem: problemOf(error) });
    }
  };
  const read = (target: string) =>
    run(target, () => getMinutesTranslation(getApiClient(), sessionId, target, version));
  const translate = (target: string) =>
    run(target, () =>
      createMinutesTranslation(getApiClient(), sessionId, { language: target, minutes_version: version }),
    );
  const isCurrent = (target: string) =>
    made.some((entry) => entry.language === target && entry.current && entry.minutes_version === version);

  const lock = (): "seat" | "credits" | null => {
    if (quota?.has_seat === false) return "seat";
    return (quota?.credits_left ?? 1) < 1 ? "credits" : null;
  };
  return {
    /** Organisations can do without. Most don't: until it is known, the place is held, and nothing beside it moves. */
    isOffered: !list.error || mayPass(refusalOf(list.error)),
    isKnown: list.data !== undefined,
    minutes: { version, language },
    /** Stands in place of the minutes */
    shown,
    /** The one that the switch offers */
    other:
      shown?.language ?? (made.find((entry) => entry.language === lastTarget) ?? made[0])?.language ?? null,
    busyLanguage: present?.problem === null ? present.language : null,
    problem: present?.problem ?? null,
    /** Why nothing new can be translated; what has been stays readable. */
    lock: lock(),
    lastTarget,
    isCurrent,
    showOriginal() {
      setOpened(null);
      setAttempt(null);
    },
    read,
    translate,
    /** A request that was cut off may have been carried out. */
    async retry() {
      if (!present) return;
      const { data } = await refetch();
      const isDone = data?.translations.some((entry) => entry.language === present.language && entry.current);
      await (isDone ? read(present.language) : translate(present.language));
    },
  };
}

export type MinutesTranslationState = ReturnType<typeof useMinutesTranslation>;
