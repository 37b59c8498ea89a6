import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { expect, test } from "vitest";
import { readTranscript } from "../speakers/transcript-view";
import { transcriptText } from "./transcript-file";

test("the file holds what was said and its translation, without what was cut", () => {
  const say = (id: string, words: Partial<TranscriptSegment>): TranscriptSegment => ({
    id,
    speaker_key: "1",
    t_start_ms: 62_000,
    t_end_ms: 63_000,
    text_ja: "",
    text_translated: null,
    cut: false,
    edited: false,
    original_text: null,
    source: null,
    ...words,
  });
  const view = readTranscript(
    [
      say("a", { text_ja: "始めます。", text_translated: "Let's start." }),
      say("b", { text_ja: "天気がいいですね。", cut: true }),
      say("c", { text_ja: "次へ。", t_start_ms: null }),
    ],
    null,
    true,
  );
  expect(transcriptText(view, () => "佐藤")).toBe("[01:02] 佐藤\n始めます。\nLet's start.\n\n佐藤\n次へ。\n");
});
