import { ITEM_FIELDS } from "@rurove/api-client/item-fields";
import { isItemType, sectionMeaning } from "@rurove/api-client/minutes-profiles";
import type { MinutesBlock, MinutesItem, StructuredMinutes } from "@rurove/api-client/resources/minutes";
import { readMinutesBody, writeMinutesBody } from "../../document/minutes-body";
import { itemKeysIn } from "../../document/structured-minutes";
import { type Choice, type Decide, type Difference, joinOrder, joinValue } from "./differences";
import { joinLines } from "./join-lines";
import { type MinutesEdit, removedItems } from "./minutes-edit";

interface JoinedMinutes {
  edit: MinutesEdit;
  /** What both have changed, in the order of the minutes */
  differences: readonly Difference[];
}

const FIELDS = ["type", "title", "detail", ...ITEM_FIELDS] as const;
type Versions<Value> = readonly [from: Value, mine: Value, theirs: Value];

/** Puts the changes of two members into one text. `choices` names, by id, whose words are taken where both had some. */
export function joinMinutes(
  versions: Versions<MinutesEdit>,
  choices: Readonly<Record<string, Choice>> = {},
): JoinedMinutes {
  const differences: Difference[] = [];
  const decide: Decide = (found) => {
    // What was chosen holds for these words, whatever else is saved meanwhile.
    const difference = { ...found, id: JSON.stringify([found.id, found.mine, found.theirs]) };
    differences.push(difference);
    return choices[difference.id] ?? "mine";
  };
  const [from, mine, theirs] = versions;
  // Another template has another form: only the whole can be chosen.
  if (!mine.document !== !theirs.document) {
    const [before, own, other] = versions.map(allWords) as [string, string, string];
    const place = { kind: "text", section: null, heading: null } as const;
    const choice = decide({ id: "all", place, from: before, mine: own, theirs: other });
    return { edit: choice === "mine" ? mine : { ...theirs, revises: mine.revises }, differences };
  }

  const { items, removed } = joinItems(versions, decide);
  const ofItems = differences.splice(0);
  const lines = mine.document ? theirs.lines : joinLines(from.lines, mine.lines, theirs.lines, decide);
  const keys = new Set(items.map(({ document_key }) => document_key));
  const document = joinDocuments([from.document, mine.document, theirs.document], keys, decide);
  const headings = from.lines.filter(({ kind }) => kind === "section").map(({ text }) => text.trim());
  const beforeItems = headings.slice(
    0,
    headings.findIndex((heading) => isItemType(sectionMeaning(heading))),
  );
  const place = differences.findIndex(
    (one) => one.place.kind === "text" && !beforeItems.includes(one.place.section ?? ""),
  );
  return {
    edit: {
      ...mine,
      items,
      removed: removed.filter((key) => !isSectionChanged(versions, key)),
      lines,
      document,
    },
    differences: differences.toSpliced(place < 0 ? differences.length : place, 0, ...ofItems),
  };
}

const allWords = ({ document, items, lines }: MinutesEdit): string =>
  (document
    ? [...document.sections.map(({ title }) => title), ...items.map(wordsOf)]
    : lines.map(({ text }) => text)
  )
    .filter((text) => text.trim())
    .join("\n");

/** Somebody has written into a section that was removed here: then it has to stay. */
function isSectionChanged([from, , theirs]: Versions<MinutesEdit>, key: string): boolean {
  const [before, now] = [from, theirs].map(({ document }) =>
    document?.sections.find((one) => one.key === key),
  );
  return now !== undefined && JSON.stringify(now) !== JSON.stringify(before);
}

const isSameText = (one: string | null, other: string | null) =>
  (one?.trim() ?? "") === (other?.trim() ?? "");
const isSameItem = (one: MinutesItem, other: MinutesItem) =>
  FIELDS.every((field) => isSameText(one[field], other[field]));
const wordsOf = ({ title, detail }: MinutesItem) => [title, detail].filter((text) => text.trim()).join("\n");

function joinItems(versions: Versions<MinutesEdit>, decide: Decide): Pick<MinutesEdit, "items" | "removed"> {
  const [, mine] = versions;
  const gone = removedItems(mine);
  const [before, here, there] = versions.map(
    ({ items }) => new Map(items.map((item) => [item.document_key, item])),
  ) as [Map<string, MinutesItem>, Map<string, MinutesItem>, Map<string, MinutesItem>];
  let { removed } = mine;

  const join = (key: string): MinutesItem | null | undefined => {
    const [from, own, other] = [before.get(key), here.get(key), there.get(key)];
    if (!from) return own ?? other;
    const typed = own && !gone.has(key) ? own : null;
    if (typed && other) return joinFields([from, typed, other], decide);
    const taken = joinValue<MinutesItem | null>(
      [from, typed, other ?? null],
      (one, two) => (one && two ? isSameItem(one, two) : one === two),
      () =>
        decide({
          id: `item ${key}`,
          place: { kind: "item", title: from.title, field: null },
          from: wordsOf(from),
          mine: typed && wordsOf(typed),
          theirs: other ? wordsOf(other) : null,
        }),
    );
    if (taken) removed = withoutItem(mine, removed, key);
    // What was removed here can still be taken back.
    return taken ?? (other && own);
  };
  const keys = joinOrder([...here.keys()], [...there.keys()]);
  return { items: keys.flatMap((key) => join(key) ?? []), removed };
}

/** An item comes back with the section that it stands in. */
const withoutItem = ({ document }: MinutesEdit, removed: readonly string[], item: string) => {
  const section = document?.sections.find(({ blocks }) => itemKeysIn(blocks).includes(item));
  return removed.filter((key) => key !== item && key !== section?.key);
};

function joinFields([from, mine, theirs]: Versions<MinutesItem>, decide: Decide): MinutesItem {
  const fields = FIELDS.map((field) => [
    field,
    joinValue<string | null>([from[field], mine[field], theirs[field]], isSameText, () =>
      decide({
        id: `item ${mine.document_key} ${field}`,
        place: { kind: "item", title: from.title, field },
        from: from[field] ?? "",
        mine: mine[field]?.trim() || null,
        theirs: theirs[field]?.trim() || null,
      }),
    ),
  ]);
  return { ...theirs, ...Object.fromEntries(fields) };
}

/** Of other templates, nothing can be joined: then the newest form stays, and the items with their words. */
function joinDocuments(
  [from, mine, theirs]: Versions<StructuredMinutes | null>,
  items: ReadonlySet<string>,
  decide: Decide,
): StructuredMinutes | null {
  if (!from || !mine || !theirs) return theirs;
  const text = (id: string, section: string | null, values: Versions<string>) =>
    joinValue(values, isSameText, () =>
      decide({
        id,
        place: { kind: "text", section, heading: null },
        from: values[0],
        mine: values[1].trim() || null,
        theirs: values[2].trim() || null,
      }),
    );

  const joinBlock = (
    name: string,
    section: string,
    [was, own, other]: Versions<MinutesBlock | undefined>,
  ) => {
    if (own?.kind === "table" && other?.kind === "table")
      return { ...other, rows: joinOrder(own.rows, other.rows).filter((key) => items.has(key)) };
    if (own?.kind === "text" && other?.kind === "text") {
      const versions = [was?.kind === "text" ? was.content : other.content, own.content, other.content];
      const [a = [], b = [], c = []] = versions.map(readMinutesBody);
      return { ...other, content: writeMinutesBody(joinLines(a, b, c, decide, { name, section })) };
    }
    if (own?.kind === "group" && other?.kind === "group") {
      const before = was?.kind === "group" ? was : other;
      return {
        ...other,
        title: text(`${name} title`, section, [before.title, own.title, other.title]),
        blocks: joinBlocks(name, section, [before.blocks, own.blocks, other.blocks]),
      };
    }
    return own ?? other;
  };
  const joinBlocks = (
    name: string,
    section: string,
    versions: Versions<readonly MinutesBlock[]>,
  ): MinutesBlock[] => {
    const [before, here, there] = versions.map(byName) as [Blocks, Blocks, Blocks];
    return joinOrder([...here.keys()], [...there.keys()]).flatMap((block) => {
      const joined = joinBlock(`${name} ${block}`, section, [
        before.get(block),
        here.get(block),
        there.get(block),
      ]);
      return joined && (joined.kind !== "item" || items.has(joined.document_key)) ? joined : [];
    });
  };

  const [before, here, there] = [from, mine, theirs].map(
    ({ sections }) => new Map(sections.map((section) => [section.key, section])),
  ) as [Sections, Sections, Sections];
  return {
    title: text("title", null, [from.title, mine.title, theirs.title]),
    metadata: theirs.metadata.map(({ label, value }, n) => {
      const [was, own] = [from, mine].map(
        ({ metadata }) => metadata.find((fact) => fact.label === label)?.value,
      );
      return { label, value: text(`fact ${n}`, label, [was ?? value, own ?? value, value]) };
    }),
    sections: joinOrder([...here.keys()], [...there.keys()]).flatMap((key) => {
      const [was, own, other] = [before.get(key), here.get(key), there.get(key)];
      if (own && other) {
        const { title, blocks } = was ?? other;
        return {
          key,
          title: text(`section ${key} title`, title, [title, own.title, other.title]),
          blocks: joinBlocks(`section ${key}`, title, [blocks, own.blocks, other.blocks]),
        };
      }
      const left = own ?? other;
      // Whoever has changed something in it needs it.
      const isNeeded =
        JSON.stringify(left) !== JSON.stringify(was) ||
        itemKeysIn(left?.blocks ?? []).some((item) => items.has(item));
      if (!left || !isNeeded) return [];
      return { ...left, blocks: joinBlocks(key, left.title, [left.blocks, left.blocks, left.blocks]) };
    }),
  };
}

type Sections = Map<string, StructuredMinutes["sections"][number]>;
type Blocks = Map<string, MinutesBlock>;

/** Texts have no name: they are counted. */
function byName(blocks: readonly MinutesBlock[]): Blocks {
  let texts = 0;
  return new Map(
    blocks.map((block): [string, MinutesBlock] => {
      if (block.kind === "item") return [block.document_key, block];
      if (block.kind === "group") return [block.key, block];
      if (block.kind === "table") return [block.columns.map(({ field }) => field).join(), block];
      return [`text ${texts++}`, block];
    }),
  );
}
