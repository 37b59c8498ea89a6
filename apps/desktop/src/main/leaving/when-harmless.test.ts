import { expect, test, vi } from "vitest";
import { createProtection } from "../protection";
import { createWhenHarmless } from "./when-harmless";

test("what would end the page waits for its work, and is forgotten with it", () => {
  const protection = createProtection();
  const report = (reason: "recording" | "unsaved" | null) => {
    protection.report({ reason, sessionId: null }, () => true);
    protection.changed();
  };
  const run = vi.fn();
  report("recording");
  const waiting = createWhenHarmless(protection, run);
  waiting.request();
  protection.forget();
  protection.changed();
  report("recording");
  report("unsaved");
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
