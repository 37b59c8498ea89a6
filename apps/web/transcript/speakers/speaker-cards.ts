import { SPEAKER_UNKNOWN, type TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { CardRoom } from "../view/group-paragraphs";

/** Gathers what one speaker says in a row, up to a length that is still pleasant to read. */
export function groupSpeakerCards(
  segments: readonly TranscriptSegment[],
  keyOf: (segment: TranscriptSegment) => string,
): TranscriptSegment[][] {
  const cards: TranscriptSegment[][] = [];
  let room = new CardRoom();
  for (const segment of segments) {
    const card = cards.at(-1);
    const before = card?.at(-1);
    const isKnown = segment.speaker_key.trim() !== "" && segment.speaker_key !== SPEAKER_UNKNOWN;
    const isSame = before && segment.speaker_key === before.speaker_key && keyOf(segment) === keyOf(before);
    if (isKnown && isSame && room.isLeft) card?.push(segment);
    else {
      cards.push([segment]);
      room = new CardRoom();
    }
    room.take(segment.text_ja);
  }
  return cards;
}
