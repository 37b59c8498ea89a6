import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { type LeftSave, leftSaves } from "./left-saves";

/**
 * For an editor that can be closed while it saves: what then comes of it, the member is told wherever he is. Answers
 * whether the editor is still there to tell it itself.
 */
export function useLeftSave(isSaving: boolean, left: LeftSave): () => boolean {
  const [saves] = useState(leftSaves);
  const isOpen = useRef(false);
  const leave = useEffectEvent(() => {
    if (isSaving) void saves.leave(left);
  });
  useEffect(() => {
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      leave();
    };
  }, []);
  return useCallback(() => isOpen.current, []);
}
