import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { SPEAKER_UNKNOWN } from "./resolve-speaker-labels";

/** Scripts that say much in few characters */
const DENSE_SCRIPT = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u;
const DENSE_CARD_CHARACTERS = 150;
const CARD_CHARACTERS = 250;

/** Gathers what one speaker says in a row, up to a length that is still pleasant to read. */
export function groupSpeakerCards(
  segments: readonly TranscriptSegment[],
  keyOf: (segment: TranscriptSegment) => string,
): TranscriptSegment[][] {
  const cards: TranscriptSegment[][] = [];
  let length = 0;
  let isDense = false;
  for (const segment of segments) {
    const card = cards.at(-1);
    const before = card?.at(-1);
    const isKnown = segment.speaker_key.trim() !== "" && segment.speaker_key !== SPEAKER_UNKNOWN;
    const isSame = before && segment.speaker_key === before.speaker_key && keyOf(segment) === keyOf(before);
    const hasRoom = length <= (isDense ? DENSE_CARD_CHARACTERS : CARD_CHARACTERS);
    if (isKnown && isSame && hasRoom) card?.push(segment);
    else {
      cards.push([segment]);
      length = 0;
      isDense = false;
    }
    length += segment.text_ja.length;
    isDense ||= DENSE_SCRIPT.test(segment.text_ja);
  }
  return cards;
}
