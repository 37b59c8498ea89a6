import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import type { SpeakerLabel } from "../speakers/resolve-speaker-labels";
import type { TranscriptView } from "../speakers/transcript-view";
import type { EditorState } from "./editor-state";

/** A paragraph with everything that its looks depend on. The ids are null unless they are of its own sentences. */
export interface CardRow {
  key: string;
  segments: readonly TranscriptSegment[];
  label: SpeakerLabel;
  /** All sentences that were cut together with it; null when it isn't cut */
  cutRun: readonly string[] | null;
  query: string;
  editedId: string | null;
  isEmptied: boolean;
  selectedId: string | null;
  savedId: string | null;
  /** Their new words could not be saved yet. */
  unsavedIds: readonly string[];
  playingId: string | null;
  /** Places in the card: from the first that is picked to the one after the last */
  pickedFrom: number;
  pickedTo: number;
  isCutting: boolean;
  isLocked: boolean;
  isHeld: boolean;
  /** What is being chosen will change it; tinted when that reaches further than the card that was pressed. */
  framed: "outlined" | "tinted" | null;
  /** The one that is looked at while going through the changes */
  isStep: boolean;
  /** Whose speaker is being chosen: that of the card, or of the sentence that is being corrected */
  asksFor: "card" | "sentence" | null;
  /** Tab stops at its sentences and its speaker. */
  isTabStop: boolean;
}

interface CutRunRow {
  key: string;
  segments: readonly TranscriptSegment[];
  cards: readonly CardRow[];
}

export type EditorRow = CardRow | CutRunRow;

interface Highlights {
  matches: ReadonlySet<string>;
  /** What the open speaker picker would change */
  affected: ReadonlySet<string>;
  /** The first sentence of the card that is looked at */
  step: string | null;
  focusedId: string | null;
}

/**
 * Lays the editor's state over the transcript's cards. What looks as it did before stays the same object, and only cards
 * that something is laid over are looked at: with thousands of them one correction costs no more than with ten.
 */
export function createEditorRows() {
  /** As they looked last */
  const known = new Map<string, EditorRow>();
  let drawn: readonly EditorRow[] = [];
  /** Those that nothing is laid over, for as long as what they all depend on stays */
  let plain = {
    labels: null as TranscriptView["labels"] | null,
    isCutting: false,
    isLocked: false,
    rows: new WeakMap<readonly TranscriptSegment[], CardRow>(),
  };

  const keep = <Row extends EditorRow>(row: Row): Row => {
    const old = known.get(row.key) as Row | undefined;
    if (old && isSame(old, row)) return old;
    known.set(row.key, row);
    return row;
  };

  return (state: EditorState, view: TranscriptView, highlights: Highlights): readonly EditorRow[] => {
    const { labels } = view;
    const { isCutting, held, picker } = state;
    const isLocked = state.lock !== null;
    if (plain.labels !== labels || plain.isCutting !== isCutting || plain.isLocked !== isLocked)
      plain = { labels, isCutting, isLocked, rows: new WeakMap() };

    const placeOf = (id: string | null | undefined) => (id ? (view.positions.get(id) ?? -1) : -1);
    const places = {
      edited: placeOf(state.edited?.id),
      selected: placeOf(state.selectedId),
      saved: placeOf(state.savedId),
      playing: placeOf(state.playingId),
      picker: placeOf(picker?.anchor),
      focused: Math.max(0, placeOf(highlights.focusedId ?? state.selectedId)),
    };
    const ends = state.pick ? [placeOf(state.pick.anchor), placeOf(state.pick.end)] : [-1];
    const [pickStart, pickEnd] = ends.includes(-1) ? [0, 0] : [Math.min(...ends), Math.max(...ends) + 1];
    const failed = state.corrections.flatMap(({ id, hasFailed }) => (hasFailed ? [id] : []));
    const framing = picker?.isPart && picker.scope === "all" ? "tinted" : "outlined";

    const others = [highlights.step, ...failed, ...held, ...highlights.matches, ...highlights.affected];
    const touched = [...Object.values(places), ...others.map(placeOf)].sort((a, b) => a - b);
    let passed = 0;
    /** Asked for each card in turn */
    const isTouched = (start: number, end: number): boolean => {
      const before = passed;
      while ((touched[passed] ?? end) < end) passed += 1;
      return passed > before || (start < pickEnd && pickStart < end);
    };

    const rowOf = (
      segments: readonly TranscriptSegment[],
      start: number,
      cutRun: readonly string[] | null,
    ): CardRow => {
      const end = start + segments.length;
      const own = (place: number) =>
        place >= start && place < end ? (segments[place - start]?.id ?? null) : null;
      const holds = (ids: ReadonlySet<string>) => ids.size > 0 && segments.some(({ id }) => ids.has(id));
      const first = segments[0] as TranscriptSegment;
      const editedId = own(places.edited);
      return keep<CardRow>({
        key: first.id,
        segments,
        label: view.labelOf(first),
        cutRun,
        query: holds(highlights.matches) ? state.search.query : "",
        editedId,
        isEmptied: editedId !== null && state.isEmptied,
        selectedId: own(places.selected),
        savedId: own(places.saved),
        unsavedIds: failed.filter((id) => segments.some((segment) => segment.id === id)),
        playingId: own(places.playing),
        pickedFrom: Math.max(0, pickStart - start),
        pickedTo: Math.min(segments.length, Math.max(0, pickEnd - start)),
        isCutting,
        isLocked,
        isHeld: holds(held) && editedId === null,
        framed: holds(highlights.affected) ? framing : null,
        isStep: first.id === highlights.step,
        asksFor: own(places.picker) === null ? null : picker?.isSentence ? "sentence" : "card",
        isTabStop: own(places.focused) !== null,
      });
    };

    let end = 0;
    const cardRow = (segments: readonly TranscriptSegment[], cutRun: readonly string[] | null): CardRow => {
      const start = end;
      end += segments.length;
      if (isTouched(start, end)) return rowOf(segments, start, cutRun);
      const row = plain.rows.get(segments) ?? rowOf(segments, start, cutRun);
      plain.rows.set(segments, row);
      return row;
    };
    const rows = view.runs.flatMap((run): EditorRow[] => {
      if (!run.cut) return run.cards.map((card) => cardRow(card, null));
      const cards = run.cards.map((card) => cardRow(card, run.ids));
      return [keep({ key: run.key, segments: run.cards.flat(), cards })];
    });
    if (!isEqual(rows, drawn)) drawn = rows;
    return drawn;
  };
}

const isSame = (a: object, b: object): boolean =>
  Object.entries(a).every(([name, value]) => isEqual(value, b[name as keyof typeof b]));

/** Lists by what is in them, labels by what they say. */
function isEqual(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (Array.isArray(a) && Array.isArray(b))
    return a.length === b.length && a.every((value, index) => Object.is(value, b[index]));
  return isLabel(a) && isLabel(b) && a.key === b.key && a.number === b.number && a.name === b.name;
}

const isLabel = (value: unknown): value is SpeakerLabel =>
  typeof value === "object" && value !== null && "number" in value && "name" in value;
