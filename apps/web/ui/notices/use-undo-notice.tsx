import { useCallback, useRef, useState } from "react";
import { UndoNotice, type UndoNoticeProps } from "./undo-notice";

type Undo = UndoNoticeProps["onUndo"];

interface Deletion {
  id: number;
  message: string;
  undo: Undo;
}

/** Offers to undo the newest deletion, and once that is undone the one before. */
export function useUndoNotice({ disabled = false }: { disabled?: boolean } = {}) {
  const [deletions, setDeletions] = useState<readonly Deletion[]>([]);
  const lastId = useRef(0);

  const showUndo = useCallback((message: string, undo: Undo) => {
    lastId.current += 1;
    const id = lastId.current;
    setDeletions((earlier) => [...earlier, { id, message, undo }]);
  }, []);

  const newest = deletions.at(-1);
  const undoNotice = newest && (
    <UndoNotice
      key={newest.id}
      message={newest.message}
      onUndo={newest.undo}
      onUndone={() => setDeletions((all) => all.filter(({ id }) => id !== newest.id))}
      disabled={disabled}
      onClose={() => setDeletions([])}
    />
  );
  return { showUndo, undoNotice };
}
