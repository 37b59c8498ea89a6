import { act, renderHook } from "@testing-library/react";
import { beforeEach, expect, test } from "vitest";
import { useLiveDisplayPrefs } from "./use-live-display-prefs";

beforeEach(() => localStorage.clear());

test.each([
  ["32", 32],
  ["13", 14],
  ["8", 14],
  ["34", 14],
  ["big", 14],
  ["", 14],
])("a stored font size of %j gives %i", (stored, size) => {
  localStorage.setItem("dk.live.transcriptFontSize", stored);
  expect(renderHook(useLiveDisplayPrefs).result.current.fontSize).toBe(size);
});

test("only another way to divide the cards begins a new part of the transcript", () => {
  const { result } = renderHook(useLiveDisplayPrefs);
  act(() => result.current.setCardMode("sentence"));
  expect(result.current.presentationEpoch).toBe(0);
  act(() => result.current.setCardMode("paragraph"));
  expect(result.current).toMatchObject({ cardMode: "paragraph", presentationEpoch: 1 });
});
