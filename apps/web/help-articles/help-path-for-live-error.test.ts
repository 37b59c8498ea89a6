import { expect, test } from "vitest";
import { commonMessagesJa } from "../messages/ja/common";
import { helpPathForLiveError } from "./help-path-for-live-error";

test("every error of a recording leads to its remedy", () => {
  const { lifecycle, audioGuide } = commonMessagesJa.live;
  const keys = Object.entries({ lifecycle, audioGuide }).flatMap(([group, { errors }]) =>
    Object.keys(errors).map((code) => `live.${group}.errors.${code}`),
  );
  expect(keys.filter((key) => helpPathForLiveError("ja", key) === null)).toEqual([]);
  expect(helpPathForLiveError("en", "live.lifecycle.errors.mic_busy")).toBe(
    "/en/help/no-audio#microphone-busy",
  );
  expect(helpPathForLiveError("en", "live.startError")).toBeNull();
});
