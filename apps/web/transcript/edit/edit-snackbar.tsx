import { useEffect, useEffectEvent, useRef } from "react";
import { useTranslations } from "../../messages";
import { SnackbarBox } from "../../ui/notices/snackbar-box";
import type { EditorState } from "./editor-state";

const UNDO_WINDOW_MS = 5000;

interface EditSnackbarProps {
  snack: NonNullable<EditorState["snack"]>;
  onUndo: () => void;
  /** Tells whether the focus goes with it. */
  onEnd: (hadFocus: boolean) => void;
}

/** What has just been done, for as long as it can be taken back. */
export function EditSnackbar({ snack, onUndo, onEnd }: EditSnackbarProps) {
  const t = useTranslations("common.transcriptEdit");
  const box = useRef<HTMLDivElement>(null);
  const end = useEffectEvent(() => onEnd(box.current?.contains(document.activeElement) ?? false));
  // biome-ignore lint/correctness/useExhaustiveDependencies: each message has its own time
  useEffect(() => {
    const timer = setTimeout(() => end(), UNDO_WINDOW_MS);
    return () => clearTimeout(timer);
  }, [snack]);
  return (
    <div ref={box} data-focus="undo" className="absolute bottom-5 left-1/2 z-1 -translate-x-1/2">
      <SnackbarBox
        role="status"
        message={snack.message}
        wrap
        undoLabel={t("undo")}
        onUndo={snack.undo === null ? undefined : onUndo}
        closeLabel={t("close")}
        onClose={() => end()}
      />
    </div>
  );
}
