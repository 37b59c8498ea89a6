import { ENGLISH_SCRIPT, JAPANESE_SCRIPT } from "../../speech/speech-script";
import { SECOND } from "../../store/clock";
import type { Segment } from "../../store/records/meetings";
import { newSegment } from "../transcript/new-segment";

/** What is heard in a file or by the meeting bot: the example meeting, as far as the time goes. */
export const sayScript = (language: string | null, durationMs: number): Segment[] => {
  const script = language === "en" ? ENGLISH_SCRIPT : JAPANESE_SCRIPT;
  const said = script.filter(({ at }, index) => index === 0 || at * SECOND < durationMs);
  return said.map(({ speaker, text, at }, index) =>
    newSegment({
      seq: index + 1,
      speaker_key: speaker,
      t_start_ms: at * SECOND,
      t_end_ms: (said[index + 1]?.at ?? at + 5) * SECOND - 500,
      text_ja: text,
    }),
  );
};
