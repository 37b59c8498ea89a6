import { createContext, useEffect, useId, useMemo, useState } from "react";
import { useRequiredContext } from "../lib/use-required-context";

/** Something runs that must end first, or something was typed that isn't saved. */
export type Stake = "busy" | "unsaved";

type Report = (part: string, stake: Stake | null) => void;

const StakeReport = createContext<Report | null>(null);
export const StakesProvider = StakeReport.Provider;

/** What the parts of the dialog would lose if it were closed now. */
export function useStakes(): { stake: Stake | null; report: Report } {
  const [stakes, setStakes] = useState<ReadonlyMap<string, Stake>>(new Map());
  const report = useMemo<Report>(
    () => (part, stake) =>
      setStakes((current) => {
        const next = new Map(current);
        next.delete(part);
        return stake ? next.set(part, stake) : next;
      }),
    [],
  );
  const all = [...stakes.values()];
  return { stake: all.includes("busy") ? "busy" : (all[0] ?? null), report };
}

/** Keeps the dialog open, or has it ask, for as long as the part that says so is shown. */
export function useAtStake(stake: Stake | null): void {
  const report = useRequiredContext(StakeReport, "the settings dialog");
  const part = useId();
  useEffect(() => {
    if (!stake) return;
    report(part, stake);
    return () => report(part, null);
  }, [stake, part, report]);
}

/** The same for editors that other screens have as well: they tell whoever shows them. */
export function useEditorAtStake() {
  const [isDirty, setDirty] = useState(false);
  const [isBusy, setBusy] = useState(false);
  useAtStake(isBusy ? "busy" : isDirty ? "unsaved" : null);
  return { onDirtyChange: setDirty, onBusyChange: setBusy };
}
