import { setTimeout as sleep } from "node:timers/promises";
import { processStat, processTree } from "../../workbench/application/process-tree";

const TICKS_PER_SECOND = 100;

/** What a process and all that it started have used until now, in seconds; those that have ended count as well. */
export const processorTime = (root: number): number =>
  processTree(root)
    .flatMap((pid) => processStat(pid).slice(11, 15))
    .reduce((sum, ticks) => sum + Number(ticks), 0) / TICKS_PER_SECOND;

/** What share of one core each of them uses in the same seconds, in percent. */
export const measureShares = async (roots: readonly number[], duration: number): Promise<number[]> => {
  const before = roots.map(processorTime);
  const began = performance.now();
  await sleep(duration);
  const seconds = (performance.now() - began) / 1000;
  return roots.map((root, index) => ((processorTime(root) - (before[index] ?? 0)) / seconds) * 100);
};
