import { useCallback, useRef, useState } from "react";
import { UndoNotice, type UndoNoticeProps } from "./undo-notice";

type Undo = UndoNoticeProps["onUndo"];

/** Shows one undo notice at a time for its owner; a newer one takes the place of the older. */
export function useUndoNotice({ disabled = false }: { disabled?: boolean } = {}) {
  const [notice, setNotice] = useState<{ id: number; message: string; undo: Undo } | null>(null);
  const lastId = useRef(0);

  const showUndo = useCallback((message: string, undo: Undo) => {
    lastId.current += 1;
    setNotice({ id: lastId.current, message, undo });
  }, []);

  const undoNotice = notice && (
    <UndoNotice
      key={notice.id}
      message={notice.message}
      onUndo={notice.undo}
      disabled={disabled}
      onClose={() => setNotice((now) => (now?.id === notice.id ? null : now))}
    />
  );
  return { showUndo, undoNotice };
}
