import { expect, test } from "vitest";
import { shareRuns } from "./shared-run";

test("callers share a run, but never one that began before they asked", async () => {
  const finish: (() => void)[] = [];
  const check = shareRuns(() => {
    const run = finish.length + 1;
    return new Promise<number>((resolve) => finish.push(() => resolve(run)));
  });
  const first = check();
  const second = check();
  const third = check();
  finish[0]?.();
  expect(await first).toBe(1);
  expect(finish).toHaveLength(2);
  const fourth = check();
  finish[1]?.();
  expect(await Promise.all([second, third])).toEqual([2, 2]);
  finish[2]?.();
  expect(await fourth).toBe(3);
});

test("a failed run does not stop the next", async () => {
  let runs = 0;
  const check = shareRuns(async () => {
    runs += 1;
    if (runs === 1) throw new Error("first");
    return runs;
  });
  const results = await Promise.allSettled([check(), check()]);
  expect(results).toMatchObject([{ status: "rejected" }, { value: 2 }]);
});
