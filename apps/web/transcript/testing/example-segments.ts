import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";

/** "1 Hello": who says what, a sentence every second. The ids are a, b, c … */
export const exampleSegments = (...lines: string[]): TranscriptSegment[] =>
  lines.map((line, index) => {
    const [speaker = "", ...words] = line.split(" ");
    return {
      id: String.fromCharCode(97 + index),
      speaker_key: speaker,
      t_start_ms: index * 1000,
      t_end_ms: index * 1000 + 900,
      text_ja: words.join(" "),
      text_translated: null,
      cut: false,
      edited: false,
      original_text: null,
      source: null,
    };
  });
