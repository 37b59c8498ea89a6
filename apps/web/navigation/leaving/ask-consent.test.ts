import { renderHook } from "@testing-library/react";
import { expect, it } from "vitest";
import { askConsent, useLeavePrompt } from "./ask-consent";
import { createLeaveGuard } from "./leave-guard";

it("doesn't go on asking about words that have been saved meanwhile", async () => {
  const { protect, dispose } = createLeaveGuard();
  protect("unsaved", () => {});
  const consent = askConsent("unsaved");
  protect(null, () => {});
  expect(await consent).toBe(false);
  expect(renderHook(useLeavePrompt).result.current).toBeNull();
  dispose();
});
