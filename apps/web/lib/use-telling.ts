import { useEffectEvent, useLayoutEffect } from "react";

/** Whoever shows an editor hears what would be lost without it. */
export interface EditorListeners {
  /** `discard` forgets what was typed, for whoever asks the member himself. */
  onDirtyChange?: (isDirty: boolean, discard?: () => void) => void;
}

/** Nothing is at stake any longer once the editor has gone. */
export function useTelling(listener: ((isSo: boolean) => void) | undefined, isSo: boolean): void {
  const tell = useEffectEvent((next: boolean) => listener?.(next));
  useLayoutEffect(() => {
    if (!isSo) return;
    tell(true);
    return () => tell(false);
  }, [isSo]);
}
