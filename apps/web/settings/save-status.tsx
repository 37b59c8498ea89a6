import { CheckIcon } from "../icons";
import type { SaveState } from "./use-quick-setting";

interface SaveStatusProps {
  state: SaveState;
  t: (key: Exclude<SaveState, "idle">) => string;
}

/** Keeps its line while there is nothing to say, so that nothing jumps. */
export const SaveStatus = ({ state, t }: SaveStatusProps) => (
  <p
    role="status"
    className={`flex min-h-5.5 items-center gap-1 ${state === "saved" ? "text-ok-600" : state === "saveFailed" ? "text-danger-600" : "text-ink-600"}`}
  >
    {state === "saved" && <CheckIcon size={16} />}
    {state !== "idle" && t(state)}
  </p>
);
