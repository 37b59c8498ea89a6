import { getMinutesReview, type MinutesReview, postMinutesDraft } from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { useSelected } from "../../lib/store";
import { useIsHere } from "../../lib/use-is-here";
import { useSteadyActions } from "../../lib/use-steady-actions";
import { minutesChanged } from "../../minutes/minutes-changed";
import { wordsNow } from "../../saving/change-texts";
import { createSaving, type Saving } from "../../saving/create-saving";
import { sendChange } from "../../saving/send-change";
import { type ChangeTexts, underWay } from "../../saving/under-way";
import { changed } from "../../service/changed";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { joinMinutes } from "./join-minutes";
import { keptMinutes } from "./kept-minutes";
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
  /** The save goes on by itself, and what comes of it is told wherever the member is then. */
  canBeLeft: boolean;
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

/** The page that shows the minutes; the next one may go on with a save that was left. */
interface Owner {
  onReview: (review: MinutesReview) => void;
  /** Somebody has approved the minutes meanwhile: asks whether they may become a draft again. */
  askToRevise: (approved: MinutesReview) => Promise<boolean>;
}

interface EditingOptions extends Owner {
  review: MinutesReview;
  isLatest: boolean;
}

interface MinutesSaving {
  saving: Saving<MinutesReview, MinutesEdit>;
  /** Null while nobody looks at the minutes */
  owner: Owner | null;
}

const kindOf = (sessionId: string) => `minutes ${sessionId}`;

const textsFor = ({ session: { title } }: MinutesReview): ChangeTexts => {
  const t = wordsNow("common.review");
  return { done: t("leftSaved", { title }), failed: t("leftUnsaved", { title }) };
};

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
  const [minutes] = useState(
    () => underWay().takeBack<MinutesSaving>(kindOf(sessionId)) ?? createMinutesSaving(sessionId, review),
  );
  useEffect(() => {
    minutes.owner = owner;
    return () => {
      minutes.owner = null;
    };
  }, [minutes, owner]);
  const { saving } = minutes;
  const { text, from, stored, hasChanges, isSaving, problem } = useSelected(saving, (state) => state);
  const [isOpen, setOpen] = useState(false);
  const [lacksTitle, setLacksTitle] = useState(false);
  const [openItem, setOpenItem] = useState<string | null>(null);
  const [drafting, setDrafting] = useState<{ error: unknown } | null>(null);
  /** Counts keys, and fields that somebody has turned to. */
  const steps = useRef(0);

  const isHere = useIsHere();

  const resume = useEffectEvent(async () => {
    if (!isLatest) return;
    const isUnderWay = saving.getState().isSaving;
    if (saving.getState().hasChanges || (await saving.resume())) setOpen(true);
    if (isUnderWay) void save();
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
      const draft = await sendChange<MinutesReview>(
        {
          of: kindOf(sessionId),
          texts: () => textsFor(approved),
          send: (client) =>
            postMinutesDraft(client, sessionId, { ...draftOf(textOf(approved), approved), force: true }),
          async ifLost(client) {
            const now = await getMinutesReview(client, sessionId);
            return now.minutes?.status === "draft" ? now : null;
          },
          onDone(made) {
            onReview(made);
            minutesChanged();
          },
        },
        isHere,
      );
      setDrafting(null);
      return draft;
    } catch (error) {
      setDrafting({ error });
      return null;
    }
  };

  const save = async ({ force = false, closes = false }: SaveOptions = {}) => {
    const before = steps.current;
    setDrafting(null);
    const isSaved = await saving.save();
    // Whatever was to follow is for somebody who still looks at the minutes.
    if (!isHere()) return null;
    if (!isSaved) {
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
  };

  const failure = problem?.kind === "failed" ? problem.error : null;
  return {
    edit: isOpen ? text : null,
    hasChanges,
    isSaving: isSaving || (drafting !== null && drafting.error === null),
    canBeLeft: isSaving,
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
    save,
    settle(edit) {
      // It would take the focus, as if somebody had turned to it.
      setOpenItem(null);
      saving.settle(edit);
    },
    leaveConflict: saving.dismissProblem,
  };
}

function createMinutesSaving(sessionId: string, review: MinutesReview): MinutesSaving {
  const saving: MinutesSaving["saving"] = createSaving<MinutesReview, MinutesEdit>(
    {
      read: (client) => getMinutesReview(client, sessionId),
      save: (edit, over, client) => postMinutesDraft(client, sessionId, draftOf(edit, over)),
      texts: () => textsFor(saving.getState().stored),
      editor: () => ({ kind: kindOf(sessionId), saving: minutes }),
      textOf,
      isSame: (one, other) => !isChanged(one, other),
      join(...versions) {
        const { edit, differences } = joinMinutes(versions);
        return differences.length > 0 ? null : edit;
      },
      isReady: (edit) => !firstUntitled(edit),
      async mayReplace(stored) {
        const { version, status } = stored.minutes ?? {};
        if (!version || status !== "approved" || saving.getState().text.revises === version) return true;
        const agrees = (await minutes.owner?.askToRevise(stored)) ?? false;
        if (agrees) saving.type((edit) => ({ ...edit, revises: version }));
        return agrees;
      },
      onStored(stored) {
        minutes.owner?.onReview(stored);
        minutesChanged();
      },
    },
    review,
    createKeptDraft(getApiClient(), keptMinutes(sessionId)),
  );
  const minutes: MinutesSaving = { saving, owner: null };
  return minutes;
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
