import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import {
  type CSSProperties,
  type FocusEvent,
  type KeyboardEvent,
  type ReactNode,
  useMemo,
  useState,
} from "react";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { type FarRows, findLine, TranscriptList } from "../../ui";
import { CutRunMarker } from "../read/cut-run-marker";
import { textOfTurn } from "../read/text-of-turn";
import { useEditor } from "./create-editor";
import { EditCard } from "./edit-card";
import { createEditorRows, type EditorRow } from "./editor-rows";
import type { EditorState, FocusTarget } from "./editor-state";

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
  const { picker, focus } = state;
  const [focusedId, setFocusedId] = useState<string | null>(null);

  const matchIds = useMemo(() => new Set(matches.map(({ id }) => id)), [matches]);
  // On phones the picker covers the transcript.
  const framing = isPhone || picker?.isSentence ? null : picker;
  const affected = useMemo(
    () => new Set(framing && naming?.affected(framing).map(({ id }) => id)),
    [framing, naming],
  );
  const seen = view();
  const [rowsOf] = useState(createEditorRows);
  const rows = rowsOf(state, seen, { matches: matchIds, affected, step, focusedId });
  const lines = useMemo(() => [...seen.positions.keys()], [seen.positions]);
  const far = useMemo(() => farRows(sentenceOf(focus)), [focus]);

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
        rows={rows}
        rowKey={keyOf}
        renderRow={renderRow}
        far={far}
        lines={lines}
        target={state.target}
        head={head}
        className="flex-1"
        contentClassName="px-3 pt-2 pb-6 max-sm:px-1"
      />
    </div>
  );
}

const keyOf = ({ key }: EditorRow) => key;

const textOfRow = (row: EditorRow): string => ("cards" in row ? "" : textOfTurn(row));
const holds = (row: EditorRow, line: string | null): boolean =>
  !("cards" in row) && row.segments.some(({ id }) => id === line);

/** All but the rows that somebody works on; `next` is the sentence that is about to get the focus. */
const farRows = (next: string | null): FarRows<EditorRow> => ({
  text: textOfRow,
  holds,
  // What was cut may have been opened.
  stays: (row) =>
    "cards" in row ||
    row.isTabStop ||
    row.editedId !== null ||
    row.asksFor !== null ||
    (next !== null && holds(row, next)),
});

const sentenceOf = (focus: readonly FocusTarget[]): string | null =>
  focus.flatMap((name) => /:(.+)/.exec(name)?.[1] ?? [])[0] ?? null;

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
