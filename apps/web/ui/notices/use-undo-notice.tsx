import { useCallback, useRef, useState } from "react";
import { newRequestId } from "../../lib/request-id";
import { UndoNotice, type UndoState } from "./undo-notice";

/** The same for every try, so that the service undoes once. */
interface UndoContext {
  requestId: string;
}

type Undo = (context: UndoContext) => Promise<unknown>;

interface Deletion extends UndoContext {
  message: string;
  undo: Undo;
  state: UndoState;
}

/**
 * Offers to undo the newest deletion, and once that is undone the one before. An undo goes on while the next deletion is
 * offered, and one that has failed is told afterwards.
 */
export function useUndoNotice({ disabled = false }: { disabled?: boolean } = {}) {
  const [deletions, setDeletions] = useState<readonly Deletion[]>([]);
  // A second press may come before the button is drawn disabled.
  const running = useRef(new Set<string>());

  const showUndo = useCallback((message: string, undo: Undo) => {
    const deletion: Deletion = { requestId: newRequestId(), message, undo, state: "idle" };
    setDeletions((earlier) => [...earlier, deletion]);
  }, []);

  const undo = async ({ requestId, undo: run }: Deletion) => {
    if (disabled || running.current.has(requestId)) return;
    running.current.add(requestId);
    const put = (state: UndoState) =>
      setDeletions((all) => all.map((each) => (each.requestId === requestId ? { ...each, state } : each)));
    put("undoing");
    try {
      await run({ requestId });
      setDeletions((all) => all.filter((each) => each.requestId !== requestId));
    } catch {
      put("failed");
    } finally {
      running.current.delete(requestId);
    }
  };

  const newest = deletions.at(-1);
  const undoNotice = newest && (
    <UndoNotice
      key={newest.requestId}
      message={newest.message}
      state={newest.state}
      onUndo={() => void undo(newest)}
      disabled={disabled}
      onClose={() => setDeletions((all) => all.filter((each) => each !== newest && each.state !== "idle"))}
    />
  );
  return { showUndo, undoNotice };
}
