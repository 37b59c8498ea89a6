import type { AudioRecording } from "@rurove/api-client/resources/audio-recordings";
import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages/create-translator";
import { renderKit } from "../../ui/testing/render-kit";
import { TranscriptDownload } from "./transcript-download";

const t = createTranslator("ja", "common.review.downloadMenu");
const date = "2026年10月1日";
const READY = { state: "ready", stored_bytes: 500_000, download_allowed: true };

test.each<[Partial<AudioRecording>, hint: string, warns: boolean]>([
  [{}, t("audioDetails", { size: "1", date }), true],
  [{ stored_bytes: 499_999 }, t("audioDetailsSmall", { date }), true],
  [{ download_allowed: false }, t("orgOff"), false],
  [{ download_allowed: false, state: "finalizing" }, t("saving"), false],
])("a recording with %o says what can be had of it", async (changes, hint, warns) => {
  const recording = { id: "a", expires_at: "2026-10-01T00:00:00Z", ...READY, ...changes } as AudioRecording;
  const { user } = renderKit(<TranscriptDownload recordings={[recording]} hasCuts onTranscript={vi.fn()} />);
  await user.click(screen.getByRole("button"));
  expect(screen.getByText(hint)).toBeTruthy();
  expect(screen.queryByText(t("cutNote")) !== null).toBe(warns);
});
