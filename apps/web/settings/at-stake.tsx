import { createContext, useEffectEvent, useId, useLayoutEffect, useMemo, useState } from "react";
import { useRequiredContext } from "../lib/use-required-context";

/** Something runs that must end first, or something was typed that isn't saved. */
export type Stake = "busy" | "unsaved";

interface Part {
  stake: Stake;
  /** Forgets what was typed, wherever it is kept */
  discard: () => void;
}

type Report = (id: string, part: Part | null) => void;

const PartReport = createContext<Report | null>(null);
export const StakesProvider = PartReport.Provider;

/** What the parts of the dialog would lose if it were closed now. */
export function useStakes() {
  const [parts, setParts] = useState<ReadonlyMap<string, Part>>(new Map());
  const report = useMemo<Report>(
    () => (id, part) =>
      setParts((current) => {
        const next = new Map(current);
        next.delete(id);
        return part ? next.set(id, part) : next;
      }),
    [],
  );
  const all = [...parts.values()];
  const stake: Stake | null = all.some((part) => part.stake === "busy") ? "busy" : (all[0]?.stake ?? null);
  const discardAll = () => {
    for (const { discard } of all) discard();
  };
  return { stake, discardAll, report };
}

/** Keeps the dialog open, or has it ask, for as long as the part that says so is shown. */
export function useAtStake(stake: Stake | null, onDiscard: () => void = () => {}): void {
  const report = useRequiredContext(PartReport, "the settings dialog");
  const id = useId();
  const discard = useEffectEvent(onDiscard);
  // At once: the next key may already close the dialog.
  useLayoutEffect(() => {
    if (!stake) return;
    report(id, { stake, discard: () => discard() });
    return () => report(id, null);
  }, [stake, id, report]);
}

/** The same for editors that other screens have as well: they tell whoever shows them. */
export function useEditorAtStake() {
  const [dirty, setDirty] = useState<{ discard?: () => void } | null>(null);
  useAtStake(dirty && "unsaved", dirty?.discard);
  return {
    onDirtyChange: (isDirty: boolean, discard?: () => void) => setDirty(isDirty ? { discard } : null),
  };
}
