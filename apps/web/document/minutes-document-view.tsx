import { isItemType, type MinutesProfile } from "@rurove/api-client/minutes-profiles";
import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import type { ItemType } from "@rurove/desktop-contract/paths";
import { clsx } from "clsx";
import { Fragment, memo, type ReactNode, useMemo } from "react";
import { ItemTypeSection } from "../ui";
import type { EvidenceSource } from "./evidence-sources";
import { MarkdownTable } from "./markdown-table";
import {
  type BodyLine,
  type BodySection,
  isIndented,
  labelOf,
  orderNumberOf,
  readMinutesBody,
  sectionsOf,
  sourceIdsOf,
  sourceSecondOf,
} from "./minutes-body";
import { MinutesSection } from "./minutes-section";
import { Pressable } from "./pressable";
import { isAbsent, itemHeadingOf, itemTypes } from "./vocabulary";
import { besideWords } from "./words-field";

interface ItemSectionView {
  type: ItemType;
  heading: string;
  count: number;
  content: ReactNode;
}

/** Items under the headings of their types */
export const itemSectionsOf = (
  items: readonly MinutesItem[],
  profile: MinutesProfile,
  draw: (item: MinutesItem) => ReactNode,
  /** Those that go with the next save */
  removed: readonly string[] = [],
): ItemSectionView[] =>
  itemTypes.flatMap((type) => {
    const own = items.filter((item) => item.type === type);
    const heading = itemHeadingOf(profile, type);
    const count = own.filter(({ document_key }) => !removed.includes(document_key)).length;
    return own.length > 0 ? { type, heading, count, content: own.map(draw) } : [];
  });

/** Where a line stands */
export interface LinePlace {
  /** The title of its section; null before the first one and in a text without sections */
  section: string | null;
  isFact: boolean;
  /** Counts the lines of the section, from 1. */
  n: number;
}

/** What becomes of the words of a line */
interface WordsLook {
  sources?: readonly EvidenceSource[];
  /** The ids of the statements that a line can lead to. Some may have been cut. */
  known?: ReadonlySet<string>;
  selectedSource?: EvidenceSource | null;
  /** The statements that a line of the discussion has led to */
  selectedSegments?: readonly string[];
  /** What the chip says that leads to the statements on phones */
  evidenceChip?: (segmentIds: readonly string[]) => string;
  onDiscussionClick?: (segmentIds: readonly string[]) => void;
  onSourceClick?: (source: EvidenceSource) => void;
  /**
   * Draws the words of a line, to be corrected; then everything shows that can be. Another function draws all lines
   * anew.
   */
  renderWords?: (line: BodyLine, place: LinePlace) => ReactNode;
}

interface MinutesDocumentViewProps extends WordsLook {
  content: string | readonly BodyLine[];
  fontSize?: number;
  itemSections: readonly ItemSectionView[];
  /** Heads the items. */
  itemsHead?: ReactNode;
}

/** Minutes as people read them: facts, items by type, and prose that leads to what was said. */
export function MinutesDocumentView({
  content,
  itemSections,
  itemsHead,
  fontSize,
  ...look
}: MinutesDocumentViewProps) {
  const { head, sections } = useMemo(
    () => sectionsOf(typeof content === "string" ? readMinutesBody(content) : content),
    [content],
  );
  const first = sections.findIndex(({ meaning }) => isItemType(meaning));
  const agenda = sections.findIndex(({ meaning }) => meaning === "agenda");
  const place = first >= 0 ? first : agenda >= 0 ? agenda + 1 : sections.length;
  const isShown = (line: BodyLine) =>
    line.kind !== "kept" &&
    line.kind !== "blank" &&
    line.kind !== "title" &&
    (look.renderWords !== undefined || !isAbsent(line.text));

  const prose = (list: readonly BodySection[]) =>
    list.map((section) => {
      const lines = section.lines.filter(isShown);
      if (isItemType(section.meaning) || lines.length === 0) return null;
      return section.meaning === "information" ? (
        <Facts key={section.key} lines={lines} section={section.title} {...look} />
      ) : (
        <MinutesSection
          key={section.key}
          heading={<h2 className="font-semibold text-[1.143em] leading-[1.625]">{section.title}</h2>}
        >
          <Prose lines={lines} section={section.title} {...look} />
        </MinutesSection>
      );
    });

  return (
    <div style={{ fontSize }}>
      <Prose lines={head.filter(isShown)} section={null} {...look} />
      {prose(sections.slice(0, place))}
      {(itemsHead || itemSections.length > 0) && (
        <MinutesSection heading={itemsHead}>
          <div className="flex flex-col gap-3">
            {itemSections.map(({ type, heading, count, content: items }) => (
              <ItemTypeSection key={type} compact type={type} label={heading} count={count}>
                {items}
              </ItemTypeSection>
            ))}
          </div>
        </MinutesSection>
      )}
      {prose(sections.slice(place))}
    </div>
  );
}

interface LinesProps extends WordsLook {
  lines: readonly BodyLine[];
  section: string | null;
}

export const factsLook =
  "num grid grid-cols-[minmax(5em,max-content)_minmax(0,1fr)] gap-x-4 gap-y-0.5 wide-sheet:grid-cols-[8rem_minmax(0,1fr)] wide-sheet:gap-x-6 max-sm:grid-cols-[max-content_minmax(0,1fr)] max-sm:gap-x-3.5 max-sm:gap-y-1 [&_dt]:text-ink-600";

const Facts = ({ lines, section, renderWords }: LinesProps) => (
  <dl className={factsLook}>
    {lines.map((line, index) => {
      const label = labelOf(line);
      return (
        <Fragment key={line.key}>
          {label && <dt className={besideWords}>{label}</dt>}
          <dd data-place={line.key} className={label ? "" : "col-span-2"}>
            {renderWords?.(line, { section, isFact: true, n: index + 1 }) ?? wordsOf(line)}
          </dd>
        </Fragment>
      );
    })}
  </dl>
);

/** Emphasis is for those who read the text itself. */
const wordsOf = ({ text }: BodyLine): string => text.replace(/\*\*(.+?)\*\*/g, "$1");

export function Prose({ lines, ...place }: LinesProps) {
  return lines.map((line, index) => {
    if (line.kind === "heading")
      return (
        <h3 key={line.key} className="mt-3 mb-0.5 font-semibold">
          {wordsOf(line)}
        </h3>
      );
    if (line.kind === "table" && !place.renderWords) {
      if (lines[index - 1]?.kind === "table") return null;
      const end = lines.findIndex(({ kind }, at) => at > index && kind !== "table");
      const rows = lines.slice(index, end < 0 ? undefined : end);
      return <MarkdownTable key={line.key} rows={rows.map(({ text }) => text)} />;
    }
    return <ProseLine key={line.key} line={line} n={index + 1} {...place} />;
  });
}

interface ProseLineProps extends WordsLook {
  line: BodyLine;
  section: string | null;
  n: number;
}

/** Minutes have thousands of lines, and a key changes one. */
const ProseLine = memo(function ProseLine({ line, section, n, ...look }: ProseLineProps) {
  const isBullet = line.kind === "bullet";
  return (
    <div
      data-place={line.key}
      className={clsx("leading-prose", isBullet && "flex gap-2", isIndented(line) && "ml-5")}
    >
      {isBullet && (
        <span aria-hidden="true" className={clsx("text-ink-400", besideWords)}>
          {orderNumberOf(line) ?? "•"}
        </span>
      )}
      <div className="min-w-0 flex-1 text-pretty">
        {look.renderWords?.(line, { section, isFact: false, n }) ?? <SourcedWords line={line} {...look} />}
      </div>
    </div>
  );
});

/** Words that lead to the statements they were written from. */
function SourcedWords({ line, ...props }: { line: BodyLine } & WordsLook) {
  const words = wordsOf(line);
  const named = sourceIdsOf(line);
  const ids = named.filter((id) => props.known?.has(id));
  const second = named.length > 0 ? null : sourceSecondOf(line);
  const source = second === null ? undefined : props.sources?.find((one) => one.second === second);
  const press =
    ids.length > 0 && props.onDiscussionClick
      ? () => props.onDiscussionClick?.(ids)
      : source && props.onSourceClick && (() => props.onSourceClick?.(source));
  if (!press) return words;

  const isSelected =
    ids.length > 0 ? props.selectedSegments?.join() === ids.join() : props.selectedSource === source;
  return (
    <Pressable
      pressed={isSelected}
      onPress={press}
      className={clsx(
        "-mx-2 block cursor-pointer rounded-tag px-2",
        isSelected ? "bg-brand-soft" : "hover:bg-ink-50",
      )}
    >
      {words}
      <span className="ml-1 whitespace-nowrap font-semibold text-brand-700">
        {props.evidenceChip && ids.length > 0 ? props.evidenceChip(ids) : <span aria-hidden="true">›</span>}
      </span>
    </Pressable>
  );
}
