import {
  listSessions,
  listTrash,
  restoreSession,
  type TrashRow,
} from "@rurove/api-client/resources/sessions";
import { useState } from "react";
import { TrashIcon } from "../../icons";
import { useIsHere } from "../../lib/use-is-here";
import { useMeetingActionHost } from "../../meeting-actions/action-host";
import { useTranslations } from "../../messages";
import { wordsNow } from "../../saving/change-texts";
import { sendChange } from "../../saving/send-change";
import { changed } from "../../service/changed";
import { changeErrorCode, refusalOf } from "../../service/refusal";
import { useAnswer } from "../../service/use-answer";
import { EmptyState, Notice } from "../../ui";
import { TrashTable } from "./trash-table";

export interface Trash {
  /** Null until they have arrived; those of the last visit stand there until the new ones do. */
  rows: readonly TrashRow[] | null;
  hasFailed: boolean;
  /** Why the last meeting could not be restored */
  problem: string | null;
  /** Whether the meeting has left the trash */
  restore: (row: TrashRow) => Promise<boolean>;
}

/** The member's deleted meetings, asked for each time the trash is opened. */
export function useTrash(isOpen: boolean): Trash {
  const t = useTranslations("common.sessions");
  const { showSuccess, refresh } = useMeetingActionHost();
  const { data, isError, refetch } = useAnswer(isOpen ? listTrash : null);
  const isHere = useIsHere();
  const [problem, setProblem] = useState<string | null>(null);
  const [{ answer, rows }, setSeen] = useState<{ answer?: typeof data; rows: TrashRow[] | null }>({
    rows: null,
  });
  if (data && data !== answer) {
    setSeen({ answer: data, rows: data.sessions });
    setProblem(null);
  }

  async function restore({ id, title }: TrashRow): Promise<boolean> {
    setProblem(null);
    try {
      await sendChange(
        {
          of: `trash ${id}`,
          texts: () => ({ failed: wordsNow("common.sessions")("notRestored", { title }) }),
          send: (client) => restoreSession(client, id),
          async ifLost(client) {
            const { sessions } = await listTrash(client);
            return sessions.some((row) => row.id === id) ? null : true;
          },
          onDone() {
            changed(listSessions);
            changed(listTrash);
          },
        },
        isHere,
      );
    } catch (error) {
      const { kind } = refusalOf(error);
      if (kind !== "notFound") {
        setProblem(
          kind === "conflict" ? t("restoreConflict") : t("restoreFailed", { code: changeErrorCode(error) }),
        );
        return false;
      }
      // Another window was faster, or its time is over: the lists say which.
      await Promise.all([refresh(), refetch()]);
      setProblem(t("restoreGone", { title }));
      return true;
    }
    setSeen((now) => ({ ...now, rows: now.rows?.filter((row) => row.id !== id) ?? null }));
    showSuccess(t("restoreSuccess"));
    return true;
  }

  return { rows, hasFailed: isError, problem, restore };
}

/** The trash, or what stands in its way. */
export function TrashView({ rows, hasFailed, problem, restore }: Trash) {
  const t = useTranslations("common.sessions");
  return (
    <div className="flex flex-col gap-3 max-sm:px-4">
      {hasFailed && (
        <Notice tone="danger" announce="alert">
          {t("loadError")}
        </Notice>
      )}
      {!rows && !hasFailed && (
        <Notice tone="info" announce="status">
          {t("loading")}
        </Notice>
      )}
      {rows?.length === 0 && (
        <>
          {problem && (
            <Notice tone="danger" announce="alert">
              {problem}
            </Notice>
          )}
          <EmptyState icon={<TrashIcon size={32} strokeWidth={1.4} />} line={t("trashEmpty")} />
        </>
      )}
      {rows && rows.length > 0 && <TrashTable rows={rows} error={problem} onRestore={restore} />}
    </div>
  );
}
