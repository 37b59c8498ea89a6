import {
  getMinutesReview,
  type MinutesContent,
  type MinutesReview,
  postMinutesDraft,
} from "@rurove/api-client/resources/minutes";
import { useEffect, useEffectEvent, useRef, useState } from "react";
import { createKeptDraft } from "../../kept-here/kept-draft";
import { changed } from "../../service/changed";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { getApiClient } from "../../service/registry";
import { whoChangedIt } from "../../service/who-changed-it";
import {
  beginEdit,
  contentOf,
  firstUntitled,
  isChanged,
  isSameContent,
  type MinutesEdit,
  withStoredIds,
} from "./minutes-edit";

export type Minutes = NonNullable<MinutesReview["minutes"]>;

type EditProblem =
  { kind: "conflict" | "untitled" | "gone" } | { kind: "failed" | "reloadFailed"; code: string };

export interface MinutesEditing {
  /** Null while the minutes are only read. */
  edit: MinutesEdit | null;
  hasChanges: boolean;
  isSaving: boolean;
  problem: EditProblem | null;
  /** The item whose fields are open */
  openItem: string | null;
  setOpenItem(documentKey: string | null): void;
  begin(): void;
  change(change: (edit: MinutesEdit) => MinutesEdit): void;
  /** Throws away what was typed. */
  discard(): void;
  /** The record as it is now; null when it could not be saved, and then everything typed is still there. */
  save(options?: { force?: boolean }): Promise<MinutesReview | null>;
  /** Shows what somebody else has saved, in place of what was typed here. */
  reload(): Promise<void>;
}

interface EditingOptions {
  review: MinutesReview;
  minutes: Minutes;
  isLatest: boolean;
  onReview: (review: MinutesReview) => void;
}

/** What was typed, with the version that it belongs to */
interface KeptEdit {
  version: number;
  revision: number;
  edit: MinutesEdit;
}

interface EditingState {
  /** What the corrections began with */
  base: Pick<Minutes, "version" | "revision">;
  start: MinutesEdit;
  edit: MinutesEdit;
  hasChanges: boolean;
}

export function useMinutesEditing({ review, minutes, isLatest, onReview }: EditingOptions): MinutesEditing {
  const sessionId = review.session.id;
  const [state, setState] = useState<EditingState | null>(null);
  const [isSaving, setSaving] = useState(false);
  const [problem, setProblem] = useState<EditProblem | null>(null);
  const [openItem, setOpenItem] = useState<string | null>(null);
  const latest = useRef(state);
  const [draft] = useState(() => createKeptDraft<KeptEdit>(getApiClient(), sessionId, "minutes"));

  const put = (now: Omit<EditingState, "hasChanges"> | null) => {
    const next = now && { ...now, hasChanges: isChanged(now.edit, now.start) };
    latest.current = next;
    setState(next);
    draft.write(
      next?.hasChanges ? { version: next.base.version, revision: next.base.revision, edit: next.edit } : null,
    );
  };
  const end = () => {
    put(null);
    setProblem(null);
    setOpenItem(null);
  };

  const restore = useEffectEvent(async () => {
    const kept = await draft.read();
    // Whoever was faster than the storage goes on with what is on the screen.
    if (latest.current || !kept || !isLatest) return;
    const start = beginEdit(minutes);
    if (!isChanged(kept.edit, start)) return draft.write(null);
    const isOutdated = kept.version !== minutes.version || kept.revision !== minutes.revision;
    put({ base: kept, start, edit: kept.edit });
    if (isOutdated) setProblem({ kind: "conflict" });
  });
  useEffect(() => void restore(), []);

  /** Takes over the answer. What was typed meanwhile is corrected on top of it. */
  const accept = (answer: MinutesReview, sent: MinutesContent) => {
    onReview(answer);
    const now = latest.current;
    if (!answer.minutes || !now || isSameContent(contentOf(now.edit), sent)) end();
    else
      put({
        base: answer.minutes,
        start: beginEdit(answer.minutes),
        edit: withStoredIds(now.edit, answer.minutes),
      });
    return answer;
  };

  return {
    edit: state?.edit ?? null,
    hasChanges: state?.hasChanges ?? false,
    isSaving,
    problem,
    openItem,
    setOpenItem,
    begin() {
      const start = beginEdit(minutes);
      put({ base: minutes, start, edit: start });
    },
    change(change) {
      const now = latest.current;
      if (!now) return;
      put({ ...now, edit: change(now.edit) });
      if (problem?.kind === "untitled") setProblem(null);
    },
    discard() {
      const isOutdated = problem?.kind === "conflict";
      end();
      // What was corrected here had been replaced: nobody should read it, or correct it once more.
      if (isOutdated) changed(getMinutesReview, sessionId);
    },
    async save({ force = false } = {}) {
      const now = latest.current;
      if (!now || isSaving) return null;
      if (!force && !now.hasChanges) {
        end();
        return review;
      }
      const untitled = firstUntitled(now.edit);
      if (untitled) {
        setOpenItem(untitled.document_key);
        setProblem({ kind: "untitled" });
        return null;
      }
      const client = getApiClient();
      const content = contentOf(now.edit);
      const { version, revision } = now.base;
      setSaving(true);
      setProblem(null);
      try {
        return accept(
          await postMinutesDraft(client, sessionId, { ...content, version, revision, force }),
          content,
        );
      } catch (error) {
        const { kind } = refusalOf(error);
        if (kind === "notFound") {
          setProblem({ kind: "gone" });
          return null;
        }
        if (kind !== "conflict") {
          setProblem({ kind: "failed", code: changeErrorCode(error) });
          return null;
        }
        const change = await whoChangedIt(
          () => getMinutesReview(client, sessionId),
          (stored) => stored.minutes !== null && isSameContent(stored.minutes, content),
        );
        if (change.by === "us") return accept(change.stored, content);
        setProblem({ kind: "conflict" });
        return null;
      } finally {
        setSaving(false);
      }
    },
    async reload() {
      try {
        onReview(await getMinutesReview(getApiClient(), sessionId));
        end();
      } catch (error) {
        setProblem({ kind: "reloadFailed", code: changeErrorCode(error) });
      }
    },
  };
}
