import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import {
  type CSSProperties,
  type FocusEvent,
  type KeyboardEvent,
  type ReactNode,
  startTransition,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { findLine, TranscriptList } from "../../ui";
import { CutRunMarker } from "../read/cut-run-marker";
import { useEditor } from "./create-editor";
import { EditCard } from "./edit-card";
import { type EditorRow, editorRows } from "./editor-rows";
import type { EditorState } from "./editor-state";

interface EditorTranscriptProps {
  state: EditorState;
  matches: readonly TranscriptSegment[];
  /** The first sentence of the card that is looked at while going through changes */
  step: string | null;
  /** Of the text, in px */
  size: number;
  /** Stands before the first sentence */
  head: ReactNode;
}

export function EditorTranscript({ state, matches, step, size, head }: EditorTranscriptProps) {
  const t = useTranslations("common.review");
  const isPhone = useIsPhone();
  const { naming, view } = useEditor();
  const { segments, picker, selectedId } = state;
  const [focusedId, setFocusedId] = useState<string | null>(null);

  const matchIds = useMemo(() => new Set(matches.map(({ id }) => id)), [matches]);
  // On phones the picker covers the transcript.
  const framing = isPhone || picker?.isSentence ? null : picker;
  const affected = useMemo(
    () => new Set(framing && naming?.affected(framing).map(({ id }) => id)),
    [framing, naming],
  );
  const seen = view();
  const drawn = useRef<readonly EditorRow[]>([]);
  const rows = editorRows(state, seen, { matches: matchIds, affected, step, focusedId }, drawn.current);
  useLayoutEffect(() => {
    drawn.current = rows;
  });
  const selectedRow = rows.findIndex((row) => row.segments.some(({ id }) => id === selectedId));
  const lines = useMemo(() => segments.map(({ id }) => id), [segments]);

  const followFocus = ({ target }: FocusEvent) => {
    const id = target.closest("[data-transcript-line]")?.getAttribute("data-transcript-line");
    if (id) setFocusedId(id);
  };
  const walkByArrows = (event: KeyboardEvent) => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    const line = event.target as Element;
    if (!step || !line.matches("[data-focus^='row:']")) return;
    event.preventDefault();
    const id = line.getAttribute("data-transcript-line") ?? "";
    let next: HTMLElement | null = null;
    // What is cut and folded has no line.
    for (let at = (seen.positions.get(id) ?? 0) + step; lines[at] && !next; at += step)
      next = findLine(event.currentTarget, lines[at] ?? "");
    next?.focus();
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the arrow keys move between the sentences inside
    <div
      onFocus={followFocus}
      onKeyDown={walkByArrows}
      style={{ "--size": `${size}px` } as CSSProperties}
      className="flex min-h-0 flex-1 flex-col"
    >
      <TranscriptList
        label={t("sentences")}
        rows={useRowsAround(rows, selectedRow)}
        rowKey={keyOf}
        renderRow={renderRow}
        lines={lines}
        target={state.target}
        head={head}
        className="flex-1"
        contentClassName="px-3 pt-2 pb-6 max-sm:px-1"
      />
    </div>
  );
}

/** More than the tallest window holds, on both sides */
const FIRST_ROWS = 30;
/** So few that scrolling doesn't falter while they are added */
const MORE_ROWS = 150;

/**
 * The list draws a long transcript bit by bit, from its top. One that opens at a chosen sentence begins around that, and
 * grows on both sides.
 */
function useRowsAround(rows: readonly EditorRow[], place: number): readonly EditorRow[] {
  const [reach, setReach] = useState(() => ({ place, rows: place < 0 ? rows.length : FIRST_ROWS }));
  const [start, end] = [Math.max(0, reach.place - reach.rows), reach.place + reach.rows];
  const isWhole = reach.place < 0 || (start === 0 && end >= rows.length);
  useEffect(() => {
    if (!isWhole) startTransition(() => setReach({ ...reach, rows: reach.rows + MORE_ROWS }));
  }, [isWhole, reach]);
  return isWhole ? rows : rows.slice(start, end);
}

const keyOf = ({ key }: EditorRow) => key;
const renderRow = (row: EditorRow): ReactNode =>
  "cards" in row ? (
    <CutRunMarker key={row.key} segments={row.segments}>
      {row.cards.map((card) => (
        <EditCard key={card.key} card={card} />
      ))}
    </CutRunMarker>
  ) : (
    <EditCard key={row.key} card={row} />
  );
