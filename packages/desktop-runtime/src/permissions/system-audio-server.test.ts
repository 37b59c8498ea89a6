import { expect, test, vi } from "vitest";
import { soundServer } from "./system-audio-server";

test("looks ever more rarely for a sound server that isn't there, but at least once a minute", async () => {
  vi.stubEnv("PULSE_SERVER", "unix:/nowhere");
  const waits: number[] = [];
  await new Promise<void>((resolve) => {
    vi.spyOn(globalThis, "setTimeout").mockImplementation((look, ms = 0) => {
      // Whoever else waits here does so for next to nothing.
      if (ms >= 1000 && waits.push(ms) === 8) resolve();
      else queueMicrotask(look);
      return { unref() {} } as NodeJS.Timeout;
    });
    soundServer.follow("nobody", { came() {}, changed() {}, went() {} });
  });
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
  const inTheFirstMinutes = waits.reduce((sum, ms) => sum + ms);
  expect(inTheFirstMinutes).toBeGreaterThan(120_000);
  expect(Math.max(...waits)).toBeLessThanOrEqual(60_000);
});
