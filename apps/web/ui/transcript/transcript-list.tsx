import { clsx } from "clsx";
import {
  memo,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from "react";
import { flushSync } from "react-dom";
import { ChevronDownIcon } from "../../icons";
import { Button } from "../controls/button";
import { type Block, cutIntoBlocks } from "./blocks";
import { findLine, lineOf, offsetOf, type ReadingPlace, readingPlace } from "./reading-place";
import { seeBackfilled } from "./unseen-lines";
import { useNearBlocks } from "./use-near-blocks";

/** Nearer than this to its end, the list follows it */
const FOLLOW_THRESHOLD_PX = 48;

/** What the list must know of rows to leave them undrawn while they are far from the window. */
export interface FarRows<Row> {
  /** What is copied of it */
  text: (row: Row) => string;
  holds: (row: Row, line: string) => boolean;
  /** Tab leads to it, or it has something to lose: it is drawn wherever somebody reads. */
  stays?: (row: Row) => boolean;
}

interface TranscriptListProps<Row> {
  /** Names the region */
  label: string;
  /**
   * Cards, or whatever the lines are gathered in. A row that hasn't changed must be the same object again; what differs
   * from row to row, like a mark or the one being edited, belongs into the row, so that only its neighbours are redrawn.
   */
  rows: readonly Row[];
  rowKey: (row: Row) => string;
  /** Draws a row, with a key. All rows are drawn anew when this is another function: keep it with useCallback. */
  renderRow: (row: Row) => ReactNode;
  /** Keep it with useMemo. */
  far: FarRows<Row>;
  /** The keys of all final lines in order; where a line is drawn, its element carries transcriptLine(key) */
  lines: readonly string[];
  /** Each new record brings its line to the middle, the same line again too, and the focus unless that is kept */
  target?: { key: string; keepsFocus?: boolean } | null;
  /** What the way back to the end says. With it the list follows its end; without it it begins at its top. */
  endLabel?: (unseen: number) => ReactNode;
  className?: string;
  /** Of the column that holds the rows: its width and the space around it */
  contentClassName?: string;
  /** Stands before the first row and scrolls with it */
  head?: ReactNode;
  /** What is still being said, after the last row */
  children?: ReactNode;
}

/**
 * A transcript of any length. While its end is in view it follows the newest words; otherwise the line that is being
 * read keeps its place, whatever arrives above or below it.
 */
export function TranscriptList<Row>({
  label,
  rows,
  rowKey,
  renderRow,
  far,
  lines,
  target = null,
  endLabel,
  className,
  contentClassName,
  head,
  children,
}: TranscriptListProps<Row>) {
  const list = useRef<HTMLElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const place = useRef<ReadingPlace | null>(null);
  const scrolledTo = useRef(0);
  const [isFollowing, setFollowing] = useState(endLabel !== undefined);
  const [known, setKnown] = useState({ lines, seen: lines.length });
  const [cut, setCut] = useState(() => ({ rows, blocks: cutIntoBlocks(rows, rowKey) }));
  const { blocks } = cut;

  if (cut.rows !== rows) setCut({ rows, blocks: cutIntoBlocks(rows, rowKey, cut.blocks) });
  if (known.lines !== lines) {
    const isFound = known.lines.length === 0 && target !== null;
    setKnown(isFollowing || isFound ? { lines, seen: lines.length } : seeBackfilled(known, lines));
  }
  const unseen = Math.max(0, lines.length - known.seen);

  const follow = (next: boolean) => {
    setFollowing(next);
    if (next) setKnown({ lines, seen: lines.length });
  };
  const rememberPlace = () => {
    const box = list.current;
    if (!box || !content.current) return;
    place.current = readingPlace(box, content.current.children);
    scrolledTo.current = box.scrollTop;
  };
  const keepPlace = () => {
    const box = list.current;
    if (!box) return;
    if (isFollowing) {
      box.scrollTop = box.scrollHeight;
      scrolledTo.current = box.scrollTop;
      place.current = null;
      return;
    }
    // The focus has moved to another line, and the news of the scrolling is still to come.
    if (!place.current || Math.abs(box.scrollTop - scrolledTo.current) >= 1) rememberPlace();
    const line = place.current && lineOf(box, place.current);
    const moved = line && place.current ? offsetOf(box, line) - place.current.offset : 0;
    if (Math.abs(moved) >= 1) box.scrollTop += moved;
    scrolledTo.current = box.scrollTop;
  };

  // Before the page is painted, so that a growing transcript neither jumps nor flickers.
  useLayoutEffect(keepPlace);

  // Blocks get their true height when they are drawn for the first time, and the window may change its width.
  const followSize = useEffectEvent(() => {
    keepPlace();
    look();
  });
  useEffect(() => {
    // In a small window of its own it would otherwise stand still while the main window is hidden.
    const view = list.current?.ownerDocument.defaultView ?? window;
    const sizes = new view.ResizeObserver(() => followSize());
    for (const element of [list.current, content.current]) if (element) sizes.observe(element);
    return () => sizes.disconnect();
  }, []);

  const showTarget = useEffectEvent(() => {
    const box = list.current;
    const line = target && box && findLine(box, target.key);
    if (!line) return;
    drawNow(line);
    const free = Math.max(0, box.clientHeight - line.offsetHeight);
    box.scrollTop += offsetOf(box, line) - free / 2;
    if (!target.keepsFocus) line.focus({ preventScroll: true });
    setFollowing(false);
    place.current = { key: target.key, line, offset: offsetOf(box, line) };
    scrolledTo.current = box.scrollTop;
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: each record asks once
  useLayoutEffect(() => showTarget(), [target]);

  // After the jump: what is drawn depends on where it led.
  const { near, heights, look } = useNearBlocks(list, content, blocks);
  const sought = useMemo(
    () => target && blocks.find(({ rows }) => rows.some((row) => far.holds(row, target.key))),
    [target, blocks, far],
  );
  const staying = useMemo(
    () => new Set(far.stays && blocks.filter(({ rows }) => rows.some(far.stays as (row: Row) => boolean))),
    [blocks, far],
  );
  // Tab leads to the last line, wherever somebody reads.
  const isFar = (block: Block<Row>) =>
    !near.has(block.key) && block !== sought && block !== blocks.at(-1) && !staying.has(block);

  const onScroll = () => {
    const box = list.current;
    if (!box) return;
    const isAtEnd = box.scrollHeight - box.scrollTop - box.clientHeight < FOLLOW_THRESHOLD_PX;
    // News of what the list did itself. Meanwhile the window may have become smaller: that leads nobody away from the end,
    const isOwn = Math.abs(box.scrollTop - scrolledTo.current) < 1;
    if (endLabel && !(isOwn && isFollowing) && (isAtEnd !== isFollowing || (isAtEnd && unseen > 0)))
      follow(isAtEnd);
    // and the line that the list went to keeps its place while those around it are drawn.
    if (!(isOwn && place.current) && (!isAtEnd || !endLabel)) rememberPlace();
    // Before the page is painted: what is in view has its cards.
    flushSync(look);
  };
  const goToEnd = () => {
    follow(true);
    list.current?.focus({ preventScroll: true });
  };

  return (
    <div className={clsx("relative flex min-h-0 flex-col", className)}>
      <section
        ref={list}
        aria-label={label}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
        tabIndex={0}
        onScroll={onScroll}
        // Contained: a word that arrives makes nothing outside it be laid out or painted.
        className="min-h-0 flex-1 overflow-y-auto overscroll-contain -outline-offset-2 low:overscroll-auto contain-strict [overflow-anchor:none] data-quiet-focus:focus-visible:outline-1 data-quiet-focus:focus-visible:outline-ink-200"
      >
        {head}
        <div ref={content} className={contentClassName}>
          {blocks.map((block) => (
            <RowBlock
              key={block.key}
              block={block}
              height={heights.get(block.key)}
              renderRow={renderRow as (row: unknown) => ReactNode}
              textOf={isFar(block) ? (far.text as (row: unknown) => string) : undefined}
            />
          ))}
          {children && <div>{children}</div>}
        </div>
      </section>
      {endLabel && !isFollowing && (
        <Button
          type="button"
          className="absolute bottom-3 left-1/2 -translate-x-1/2 rounded-pill shadow-pop"
          onClick={goToEnd}
        >
          <ChevronDownIcon />
          {endLabel(unseen)}
        </Button>
      )}
    </div>
  );
}

/** The guessed height of a block may end above a line in it, and no list scrolls beyond its end. */
function drawNow(line: HTMLElement): void {
  const block = line.closest<HTMLElement>(".ui-transcript-block");
  if (!block) return;
  block.style.contentVisibility = "visible";
  // Once it has been on the screen it keeps its size by itself.
  requestAnimationFrame(() => requestAnimationFrame(() => block.style.removeProperty("content-visibility")));
}

interface RowBlockProps {
  block: Block<unknown>;
  /** In pixels, once it has been drawn */
  height: number | undefined;
  renderRow: (row: unknown) => ReactNode;
  /** While it is far from the window */
  textOf: ((row: unknown) => string) | undefined;
}

/** A guess at the height of a card, for blocks that have never been drawn */
const ROW_PX = 64;

const RowBlock = memo(({ block, height, renderRow, textOf }: RowBlockProps) => {
  const isFar = textOf !== undefined;
  // Text in the place of cards gets an element of its own: in one that was on the screen a moment ago the browser would
  // lay it out, and keep twenty times its size for as long as the page is open.
  const [drawn, setDrawn] = useState({ isFar, element: 0 });
  if (drawn.isFar !== isFar) setDrawn({ isFar, element: drawn.element + Number(isFar) });
  const px = height ?? block.rows.length * ROW_PX;
  return (
    <div
      key={drawn.element}
      className="ui-transcript-block"
      data-far={textOf && ""}
      // Text is laid out when it is selected: that mustn't move what is read.
      style={isFar ? { height: px } : { containIntrinsicSize: `auto none auto ${px}px` }}
    >
      {textOf ? block.rows.map(textOf).join("\n\n") : block.rows.map(renderRow)}
    </div>
  );
});
