import { useRef, useState } from "react";
import type { LeftSave } from "./left-saves";
import { useLeftSave } from "./use-left-save";

/** A single change that a dialog asks for, and that goes on when the dialog is closed. */
export function useLeftChange(change: () => Promise<unknown>, texts: LeftSave["texts"]) {
  const [isBusy, setBusy] = useState(false);
  const [error, setError] = useState<unknown>(null);
  const running = useRef<Promise<boolean>>(null);

  const attempt = async (): Promise<boolean> => {
    setBusy(true);
    setError(null);
    try {
      await change();
      return true;
    } catch (refused) {
      setError(refused);
      return false;
    } finally {
      setBusy(false);
      running.current = null;
    }
  };
  const run = (): Promise<boolean> => {
    running.current ??= attempt();
    return running.current;
  };
  const isOpen = useLeftSave(isBusy, { kind: "change", editor: null, save: run, texts });
  return {
    isBusy,
    error,
    /** True when it is done and the dialog still there to say so. */
    run: async () => (await run()) && isOpen(),
  };
}
