import { expect, test, vi } from "vitest";
import { createProtection } from "../protection";
import { createAfterRecording } from "./after-recording";

test("what would end a recording waits for its end, and is forgotten with its page", () => {
  const protection = createProtection();
  const report = (reason: "recording" | null) => {
    protection.report({ reason, sessionId: null }, () => true);
    protection.changed();
  };
  const run = vi.fn();
  report("recording");
  const waiting = createAfterRecording(protection, run);
  waiting.request();
  protection.forget();
  protection.changed();
  report("recording");
  expect(run).not.toHaveBeenCalled();
  report(null);
  report(null);
  expect(run).toHaveBeenCalledOnce();

  report("recording");
  waiting.request();
  waiting.forget();
  report(null);
  expect(run).toHaveBeenCalledOnce();
});
