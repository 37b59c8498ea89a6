import { isBlank, type LiveTranscriptLine, type TranslationDraft } from "../lines";

/** Scripts that say much in few characters */
const HAS_DENSE_SCRIPT = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/u;

/** How long a card's words may be before somebody's next sentence begins a new one. */
export class CardRoom {
  #length = 0;
  #isDense = false;

  get isLeft(): boolean {
    return this.#length <= (this.#isDense ? 150 : 250);
  }

  take(text: string): void {
    this.#length += text.length;
    this.#isDense ||= HAS_DENSE_SCRIPT.test(text);
  }
}

const isSameVoice = (a: { speaker: string }, b: { speaker: string }): boolean =>
  !isBlank(a.speaker) && a.speaker === b.speaker;

/**
 * Whether something between two lines isn't here. Numbers that the recording itself left out mean nothing: it keeps some
 * free for sound that is transcribed later.
 */
export const hasGap = (before: LiveTranscriptLine, line: LiveTranscriptLine): boolean =>
  Boolean(before.isFetched || line.isFetched) &&
  (line.seq ?? 0) > (before.seq ?? Number.POSITIVE_INFINITY) + 1;

/** Gathers what one voice says in a row. While translating, only lines that arrived in the same paragraph mode. */
export function groupParagraphs(
  lines: readonly LiveTranscriptLine[],
  translating: boolean,
): readonly (readonly LiveTranscriptLine[])[] {
  const groups: LiveTranscriptLine[][] = [];
  let room = new CardRoom();
  for (const line of lines) {
    const group = groups.at(-1);
    const before = group?.at(-1);
    const mayJoin =
      before &&
      (!translating || isSameParagraph(before, line)) &&
      !line.epochBoundary &&
      !hasGap(before, line) &&
      isSameVoice(before, line) &&
      room.isLeft;
    if (mayJoin) group?.push(line);
    else {
      groups.push([line]);
      room = new CardRoom();
    }
    room.take(line.text);
  }
  return groups;
}

const isSameParagraph = (a: LiveTranscriptLine, b: LiveTranscriptLine): boolean =>
  a.presentationMode === "paragraph" &&
  b.presentationMode === "paragraph" &&
  a.presentationEpoch === b.presentationEpoch;

/** How many of the drafts go on in the last card, because its voice hasn't changed and it has room. */
export function countLiveTail(
  card: readonly LiveTranscriptLine[],
  drafts: readonly TranslationDraft[],
  presentationEpoch: number,
): number {
  const last = card.at(-1);
  // Without an epoch of its own a line always follows the choice of now, as for guests.
  const { presentationMode, presentationEpoch: epoch = presentationEpoch } = last ?? {};
  if (!last || presentationMode !== "paragraph" || epoch !== presentationEpoch) return 0;
  const room = new CardRoom();
  for (const { text } of card) room.take(text);
  const end = drafts.findIndex((draft) => {
    const isTaken = isSameVoice(last, draft) && room.isLeft;
    room.take(draft.source);
    return !isTaken;
  });
  return end < 0 ? drafts.length : end;
}

export function groupDraftCards(
  drafts: readonly TranslationDraft[],
  cardMode: "sentence" | "paragraph",
): readonly (readonly TranslationDraft[])[] {
  const cards: TranslationDraft[][] = [];
  let room = new CardRoom();
  for (const draft of drafts) {
    const before = cards.at(-1)?.at(-1);
    if (cardMode === "paragraph" && before && isSameVoice(before, draft) && room.isLeft)
      cards.at(-1)?.push(draft);
    else {
      cards.push([draft]);
      room = new CardRoom();
    }
    room.take(draft.source);
  }
  return cards;
}
