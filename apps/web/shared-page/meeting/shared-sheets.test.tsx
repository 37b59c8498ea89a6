import type { ApiClient } from "@rurove/api-client/create-client";
import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import { act, screen, within } from "@testing-library/react";
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { sharedSentence } from "../testing/shared-sentence";
import { SharedSheets } from "./shared-sheets";

const t = createTranslator("ja", "common.sharing");
const review = createTranslator("ja", "common.review");
const search = createTranslator("ja", "common.transcriptSearch");
const playback = createTranslator("ja", "common.audioPlayback");

const minutes = {
  id: "m",
  version: 3,
  body_markdown: "",
  structured_content: null,
  items: [
    {
      document_key: "k",
      type: "decision",
      title: "納期は月末",
      detail: "",
      evidence_segment_ids: ["s2"],
      evidence_quotes: {},
    },
  ],
} as unknown as SharedContent["minutes"];
const audio = (expiresInMs: number): SharedContent["audio"] => ({
  recording_id: "r",
  state: "ready",
  unavailable_reason: null,
  expires_at: new Date(Date.now() + expiresInMs).toISOString(),
  duration_ms: 10_000,
  skip_ranges_ms: [],
  spans: [],
  gaps: [],
});

interface Shared extends Partial<Parameters<typeof SharedSheets>[0]> {
  audio?: SharedContent["audio"];
}
const view = ({ audio = null, ...shared }: Shared) => (
  <SharedSheets
    client={{} as ApiClient}
    shareId="share"
    content={{ minutes, audio, speakers: [], speaker_order: [], speaker_overrides: {} }}
    transcript
    segments={[]}
    isComplete
    size={{ level: 0, minutes: 14, transcript: 14 }}
    phone={null}
    {...shared}
  />
);

beforeEach(() => void vi.stubGlobal("CSS", { escape: String }));
afterEach(() => void vi.useRealTimers());

test("an item that is chosen before its statement has arrived shows it when it does", async () => {
  const first = [sharedSentence(1, "始めます。")];
  const { user, rerender } = renderKit(view({ segments: first, isComplete: false }));
  await user.click(screen.getByRole("button", { name: "納期は月末" }));
  rerender(view({ segments: [...first, sharedSentence(2, "月末で合意します。")] }));
  const sentences = screen.getByRole("region", { name: review("sentences") });
  const number = within(sentences).getByText("1", { selector: "b" });
  expect(number.closest("article")?.textContent).toContain("月末で合意します。");
});

test("whoever may not read what was said finds no way there, and nothing that is awaited", () => {
  renderKit(view({ transcript: false, isComplete: false, audio: audio(60_000) }));
  expect(screen.getByRole("button", { name: playback("play") })).toBeTruthy();
  expect(screen.queryByRole("button", { name: "納期は月末" })).toBeNull();
  expect(screen.queryByText(t("loading"))).toBeNull();
});

test.each([
  ["wide", null],
  ["phone", { version: null, fontSize: null }],
] as const)("on %s pages, the minutes stay what they are when the transcript goes", (_, phone) => {
  const { rerender } = renderKit(view({ phone, segments: [sharedSentence(1, "始めます。")] }));
  const read = () => screen.getByText("納期は月末").closest("[lang]");
  const atFirst = read();
  rerender(view({ phone, transcript: false }));
  expect(read()).toBe(atFirst);
});

test("statements that are read over the minutes go with the transcript", async () => {
  const phone = { version: null, fontSize: null };
  const { user, rerender } = renderKit(view({ phone, segments: [sharedSentence(2, "月末で合意します。")] }));
  await user.click(screen.getByRole("button", { name: review("evidenceCount", { count: 1 }) }));
  screen.getByRole("dialog");
  rerender(view({ phone, transcript: false }));
  expect(screen.queryByRole("dialog")).toBeNull();
});

test("whoever searches what was said goes on when the minutes go", async () => {
  const segments = [sharedSentence(1, "始めます。")];
  const { user, rerender } = renderKit(view({ segments }));
  await user.click(screen.getByRole("button", { name: search("open") }));
  const field = screen.getByRole<HTMLInputElement>("textbox");
  await user.type(field, "月末");
  const content = { minutes: null, audio: null, speakers: [], speaker_order: [], speaker_overrides: {} };
  rerender(view({ segments, content }));
  expect(screen.queryByText("納期は月末")).toBeNull();
  expect([screen.getByRole("textbox") === field, field.value]).toEqual([true, "月末"]);
});

test("sound that expires while the page is open can't be played any more", () => {
  vi.useFakeTimers();
  renderKit(view({ audio: audio(60_000) }));
  expect(screen.queryByText(t("audioUnavailable"))).toBeNull();
  act(() => void vi.advanceTimersByTime(60_001));
  expect(screen.getByText(t("audioUnavailable"))).toBeTruthy();
});
