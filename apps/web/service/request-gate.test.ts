import { expect, test, vi } from "vitest";
import { createRequestGate } from "./request-gate";

test("requests wait while the gate is shut, and it shuts behind those on their way", async () => {
  vi.useFakeTimers();
  const { pass, shutWhile } = createRequestGate();
  const done: string[] = [];
  const take = (name: string, ms: number) => () =>
    new Promise<void>((resolve) => setTimeout(resolve, ms)).then(() => void done.push(name));

  void pass(take("short", 100));
  void pass(take("long", 60_000));
  const work = shutWhile(take("work", 100));
  void pass(take("held", 0));
  await vi.advanceTimersByTimeAsync(2000);
  expect(done).toEqual(["short"]);
  await vi.advanceTimersByTimeAsync(200);
  expect(done).toEqual(["short", "work", "held"]);
  await work;

  const failed = expect(shutWhile(() => Promise.reject(new Error("no preview")))).rejects.toThrow();
  await vi.advanceTimersByTimeAsync(2000);
  await failed;
  await pass(async () => void done.push("after a failure"));
  expect(done).toContain("after a failure");
  vi.useRealTimers();
});
