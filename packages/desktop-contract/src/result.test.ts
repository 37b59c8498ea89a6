import { expect, test } from "vitest";
import { isDesktopError, isDesktopResult, isVoid } from "./result";

test("results are an envelope with a value or a known error", () => {
  const error = {
    code: "operation_busy",
    message: "Desktop operation failed: operation_busy",
    retryable: true,
  };
  expect(isDesktopResult({ ok: true, value: null }, isVoid)).toBe(true);
  expect(isDesktopResult({ ok: false, error }, isVoid)).toBe(true);
  expect(isDesktopResult({ ok: true, value: 5 }, isVoid)).toBe(false);
  expect(isDesktopResult({ ok: 1, value: null }, isVoid)).toBe(false);
  expect(isDesktopResult({ ok: true, value: null, more: 0 }, isVoid)).toBe(false);
  expect(isDesktopError({ ...error, code: "internal_error" })).toBe(false);
  expect(isDesktopError({ ...error, message: " " })).toBe(false);
});
