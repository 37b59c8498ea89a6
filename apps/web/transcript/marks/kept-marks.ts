import type { KeptPlace } from "../../kept-here/kept-place";
import { boolean, eachOf, nullable, number, recordOf, text } from "../../lib/complete";
import type { TranscriptMark } from "./create-marks-store";

/** What a member wants of a sentence, and the service doesn't have yet. */
export interface WaitingMark {
  mark: TranscriptMark;
  want: boolean;
}

/** Marks that a lost session, a crash or a lost network has kept from the service. */
export const keptMarks = (sessionId: string): KeptPlace<readonly WaitingMark[]> => ({
  kind: "marks",
  sessionId,
  complete: eachOf(
    recordOf<WaitingMark>({
      mark: recordOf<TranscriptMark>({
        id: nullable(text),
        seq: nullable(number),
        speakerKey: text,
        startMs: nullable(number),
        endMs: nullable(number),
        text,
        translation: nullable(text),
      }),
      want: boolean,
    }),
  ),
});
