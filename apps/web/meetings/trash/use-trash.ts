import { ApiClientError } from "@rurove/api-client/create-client";
import { listTrash, restoreSession, type TrashRow } from "@rurove/api-client/resources/sessions";
import { useCallback, useEffect, useRef, useState } from "react";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { useMeetingsHome } from "../meetings-home-context";

export type TrashProblem = "loadError" | "restoreFailed" | "restoreConflict";

interface TrashState {
  /** Null until they have arrived */
  rows: TrashRow[] | null;
  problem: TrashProblem | null;
}

/** The member's deleted meetings, loaded each time the trash is opened. */
export function useTrash(isOpen: boolean) {
  const t = useTranslations("common.sessions");
  const { showSuccess, onBulkFinished } = useMeetingsHome();
  const [trash, setTrash] = useState<TrashState>({ rows: null, problem: null });
  /** Only the answer to the newest request counts, and none once the trash is closed. */
  const newestRequest = useRef(0);

  const load = useCallback(async () => {
    const request = ++newestRequest.current;
    const settle = (change: Partial<TrashState>) => {
      if (request === newestRequest.current) setTrash((now) => ({ ...now, ...change }));
    };
    await listTrash(getApiClient()).then(
      ({ sessions }) => settle({ rows: sessions, problem: null }),
      () => settle({ problem: "loadError" }),
    );
  }, []);

  useEffect(() => {
    if (!isOpen) return;
    void load();
    return () => {
      newestRequest.current += 1;
    };
  }, [isOpen, load]);

  /** Whether the meeting is back. */
  async function restore({ id }: TrashRow): Promise<boolean> {
    setTrash((now) => ({ ...now, problem: null }));
    try {
      await restoreSession(getApiClient(), id);
    } catch (error) {
      const isConflict = error instanceof ApiClientError && error.status === 409;
      setTrash((now) => ({ ...now, problem: isConflict ? "restoreConflict" : "restoreFailed" }));
      return false;
    }
    setTrash(({ rows, problem }) => ({ rows: rows?.filter((row) => row.id !== id) ?? null, problem }));
    showSuccess(t("restoreSuccess"));
    await Promise.all([onBulkFinished([]), load()]);
    return true;
  }

  return { ...trash, restore };
}
