import { getMinutesReview, type MinutesReview, postMinutesDraft } from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { useSelected } from "../../lib/store";
import { useSteadyActions } from "../../lib/use-steady-actions";
import { carryOut } from "../../saving/carry-out";
import { createSaving } from "../../saving/create-saving";
import { changed } from "../../service/changed";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { joinMinutes } from "./join-minutes";
import { beginEdit, contentOf, firstUntitled, isChanged, leftOf, type MinutesEdit } from "./minutes-edit";

export type Minutes = NonNullable<MinutesReview["minutes"]>;

type EditProblem = { kind: "untitled" | "gone" } | { kind: "failed"; code: string };

/** The same words changed here and by somebody else */
export interface MinutesConflict {
  from: MinutesEdit;
  mine: MinutesEdit;
  stored: MinutesReview;
}

export interface SaveOptions {
  /** Makes a draft of approved minutes also without a change. */
  force?: boolean;
  /** Ends the corrections, even if somebody has typed on while they were saved. */
  closes?: boolean;
}

export interface MinutesEditing {
  /** Null while the minutes are only read. */
  edit: MinutesEdit | null;
  hasChanges: boolean;
  isSaving: boolean;
  problem: EditProblem | null;
  conflict: MinutesConflict | null;
  /** The item whose fields are open */
  openItem: string | null;
  setOpenItem(documentKey: string | null): void;
  begin(): void;
  /** Somebody has turned to a field: it stays when what was typed before is saved. */
  turnToField(): void;
  change(change: (edit: MinutesEdit) => MinutesEdit): void;
  /** Throws away what was typed. */
  discard(): void;
  /** The record as it is now; null when it could not be saved, and then everything typed is still there. */
  save(options?: SaveOptions): Promise<MinutesReview | null>;
  /** Takes what was made of both texts. */
  settle(edit: MinutesEdit): void;
  /** Back to one's own text */
  leaveConflict(): void;
}

interface EditingOptions {
  review: MinutesReview;
  isLatest: boolean;
  onReview: (review: MinutesReview) => void;
  /** Somebody has approved the minutes meanwhile: asks whether they may become a draft again. */
  askToRevise: (approved: MinutesReview) => Promise<boolean>;
}

const textOf = ({ minutes }: MinutesReview): MinutesEdit =>
  beginEdit(minutes ?? { body_markdown: "", structured_content: null, items: [] });

export function useMinutesEditing({
  review,
  isLatest,
  onReview,
  askToRevise,
}: EditingOptions): MinutesEditing {
  const sessionId = review.session.id;
  const owner = useSteadyActions({ onReview, askToRevise });
  const [saving] = useState(() => {
    const client = getApiClient();
    const minutes = createSaving<MinutesReview, MinutesEdit>(
      {
        read: () => getMinutesReview(client, sessionId),
        save: (edit, over) => postMinutesDraft(client, sessionId, draftOf(edit, over)),
        textOf,
        isSame: (one, other) => !isChanged(one, other),
        join(...versions) {
          const { edit, differences } = joinMinutes(versions);
          return differences.length > 0 ? null : edit;
        },
        isReady: (edit) => !firstUntitled(edit),
        async mayReplace(stored) {
          const { version, status } = stored.minutes ?? {};
          if (!version || status !== "approved" || minutes.getState().text.revises === version) return true;
          const agrees = await owner.askToRevise(stored);
          if (agrees) minutes.type((edit) => ({ ...edit, revises: version }));
          return agrees;
        },
        onStored: owner.onReview,
      },
      review,
      createKeptDraft(client, sessionId, "minutes"),
    );
    return minutes;
  });
  const { text, from, stored, hasChanges, isSaving, problem } = useSelected(saving, (state) => state);
  const [isOpen, setOpen] = useState(false);
  const [lacksTitle, setLacksTitle] = useState(false);
  const [openItem, setOpenItem] = useState<string | null>(null);
  const [drafting, setDrafting] = useState<{ error: unknown } | null>(null);
  /** Counts keys, and fields that somebody has turned to. */
  const steps = useRef(0);

  const resume = useEffectEvent(async () => {
    if (isLatest && (await saving.resume())) setOpen(true);
  });
  useEffect(() => void resume(), []);
  useEffect(() => {
    if (isLatest) saving.follow(review);
  }, [saving, review, isLatest]);

  const close = () => {
    setOpen(false);
    setOpenItem(null);
    setLacksTitle(false);
  };
  /** For approved minutes without a change, which would not be saved. */
  const makeDraft = async (approved: MinutesReview): Promise<MinutesReview | null> => {
    setDrafting({ error: null });
    try {
      const client = getApiClient();
      const outcome = await carryOut({
        send: () =>
          postMinutesDraft(client, sessionId, { ...draftOf(textOf(approved), approved), force: true }),
        read: () => getMinutesReview(client, sessionId),
        isDone: ({ minutes: now }) => now?.status === "draft",
      });
      if (outcome.kind === "outdated") throw outcome.error;
      const draft = outcome.kind === "answered" ? outcome.answer : outcome.stored;
      onReview(draft);
      setDrafting(null);
      return draft;
    } catch (error) {
      setDrafting({ error });
      return null;
    }
  };

  const failure = problem?.kind === "failed" ? problem.error : null;
  return {
    edit: isOpen ? text : null,
    hasChanges,
    isSaving: isSaving || (drafting !== null && drafting.error === null),
    problem: lacksTitle ? { kind: "untitled" } : problemOf(drafting?.error ?? failure),
    conflict: problem?.kind === "conflict" ? { from, mine: text, stored } : null,
    openItem,
    setOpenItem,
    begin() {
      const { minutes } = saving.getState().stored;
      const revises = minutes?.status === "approved" ? minutes.version : null;
      if (!hasChanges) saving.discard();
      saving.type((edit) => ({ ...edit, revises }));
      setOpen(true);
      // Whoever has had the page open since the morning begins with what the others have made of it.
      changed(getMinutesReview, sessionId);
    },
    turnToField: () => void steps.current++,
    change(change) {
      steps.current++;
      saving.type(change);
      setLacksTitle(false);
    },
    discard() {
      saving.discard();
      close();
    },
    async save({ force = false, closes = false } = {}) {
      const before = steps.current;
      setDrafting(null);
      if (!(await saving.save())) {
        const untitled = firstUntitled(saving.getState().text);
        if (untitled && !saving.getState().problem) {
          setOpenItem(untitled.document_key);
          setLacksTitle(true);
        }
        return null;
      }
      // At once: no key may go into a field that is about to close.
      if (closes || steps.current === before) flushSync(close);
      else saving.type(leftOf);
      const saved = saving.getState().stored;
      return force && saved.minutes?.status === "approved" ? makeDraft(saved) : saved;
    },
    settle(edit) {
      // It would take the focus, as if somebody had turned to it.
      setOpenItem(null);
      saving.settle(edit);
    },
    leaveConflict: saving.dismissProblem,
  };
}

const draftOf = (edit: MinutesEdit, { minutes }: MinutesReview) => ({
  ...contentOf(edit, minutes),
  version: minutes?.version ?? 0,
  revision: minutes?.revision ?? 0,
});

function problemOf(error: unknown): EditProblem | null {
  if (error === null) return null;
  return refusalOf(error).kind === "notFound"
    ? { kind: "gone" }
    : { kind: "failed", code: changeErrorCode(error) };
}
