import { type KeyboardEvent, type ReactNode, useLayoutEffect, useMemo, useRef } from "react";
import { type FarRows, findLine, TranscriptList } from "../../ui";
import { CutRunMarker } from "./cut-run-marker";
import { textOfTurn } from "./text-of-turn";
import type { TranscriptRow, TurnRow } from "./transcript-rows";
import { TranscriptTurn, type TurnActions } from "./transcript-turn";

interface TranscriptTurnsProps extends TurnActions {
  label: string;
  rows: readonly TranscriptRow[];
  /** All sentences in order */
  lines: readonly string[];
  /** Each new record brings its sentence into view. */
  target: { key: string; keepsFocus?: boolean } | null;
  fontSize: number;
  /** At the end of the transcript */
  children?: ReactNode;
}

/** What was said, with the statements behind an item numbered. */
export function TranscriptTurns({
  label,
  rows,
  lines,
  target,
  fontSize,
  children,
  ...actions
}: TranscriptTurnsProps) {
  const list = useRef<HTMLDivElement>(null);
  const latest = useRef(actions);
  useLayoutEffect(() => {
    latest.current = actions;
  });
  const hasMarks = actions.onToggleMark !== undefined;
  // The same functions for good: another one would have the whole transcript drawn anew.
  const renderRow = useMemo(() => {
    const steady: TurnActions = {
      onSelect: (id) => latest.current.onSelect(id),
      onNavigate: (direction) => latest.current.onNavigate?.(direction),
      onToggleTranslation: (ids) => latest.current.onToggleTranslation(ids),
      onToggleMark: hasMarks ? (id) => latest.current.onToggleMark?.(id) : undefined,
    };
    const renderTurn = (row: TurnRow) => <TranscriptTurn key={row.key} row={row} actions={steady} />;
    return (row: TranscriptRow) =>
      "turns" in row ? (
        <CutRunMarker key={row.key} segments={row.segments} open={row.isOpen}>
          {row.turns.map(renderTurn)}
        </CutRunMarker>
      ) : (
        renderTurn(row)
      );
  }, [hasMarks]);

  const onKeyDown = (event: KeyboardEvent) => {
    const key = (event.target as HTMLElement).dataset.transcriptLine;
    if (!key || !list.current) return;
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (event.key === "Enter" || event.key === " ") latest.current.onSelect(key);
    else if (step) findLine(list.current, lines[lines.indexOf(key) + step] ?? "")?.focus();
    else return;
    event.preventDefault();
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the sentences in it have the focus
    <div
      ref={list}
      onKeyDown={onKeyDown}
      className="@container/talk flex min-h-0 flex-1 flex-col"
      style={{ fontSize }}
    >
      <TranscriptList
        label={label}
        rows={rows}
        rowKey={rowKey}
        renderRow={renderRow}
        far={FAR_ROWS}
        lines={lines}
        target={target}
        className="flex-1"
        contentClassName="relative px-3.5 pt-1 pb-[60px] max-sm:px-3"
      >
        {children}
      </TranscriptList>
    </div>
  );
}

const rowKey = ({ key }: TranscriptRow): string => key;

/** Drawn as a whole, three hours of talk would be tens of thousands of elements. */
const FAR_ROWS: FarRows<TranscriptRow> = {
  text: (row) =>
    "turns" in row ? "" : textOfTurn({ ...row, segments: row.sentences.map(({ segment }) => segment) }),
  holds: (row, line) => !("turns" in row) && row.sentences.some(({ segment }) => segment.id === line),
  // What was cut may have been opened.
  stays: (row) => "turns" in row || row.sentences.some(({ isTabStop }) => isTabStop),
};
