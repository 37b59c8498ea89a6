import { marked, type Token, type Tokens } from "marked";

/** What a document consists of, whichever program opens it. */
export type DocumentBlock =
  | { kind: "heading"; level: number; text: string }
  | { kind: "paragraph"; text: string }
  | { kind: "bullet"; depth: number; text: string }
  | DocumentTable;

export interface DocumentTable {
  kind: "table";
  head: string[] | null;
  rows: string[][];
}

const LABELLED = /^([^：:\n]{1,40})(?:：|: )(.+)$/su;

const labelled = (item: Tokens.ListItem): [string, string] | null => {
  const match = LABELLED.exec(textOf(item));
  return match ? [match[1]?.trim() ?? "", match[2]?.trim() ?? ""] : null;
};

const inner = (item: Tokens.ListItem) =>
  item.tokens.filter((token): token is Tokens.List => token.type === "list").flatMap((list) => list.items);

const plain = (token: Token): string =>
  token.type === "br" || /^<br>$/.test(token.raw)
    ? "\n"
    : "tokens" in token && token.tokens
      ? token.tokens.map(plain).join("")
      : "text" in token
        ? String(token.text)
        : "";

/** Text of the entry itself, without the lists below it. */
const textOf = (item: Tokens.ListItem): string =>
  item.tokens
    .filter(({ type }) => type !== "list" && type !== "space")
    .map(plain)
    .join("\n\n")
    .trim();

const bullets = (items: Tokens.ListItem[], depth = 0): DocumentBlock[] =>
  items.flatMap((item) => [
    { kind: "bullet", depth, text: textOf(item) } as const,
    ...bullets(inner(item), depth + 1),
  ]);

/**
 * Lists of labelled values read better as tables: "date: …, place: …" as two columns, entries with labelled details
 * as one row each.
 */
const listBlocks = (items: Tokens.ListItem[], heading: string): DocumentBlock[] => {
  const facts = items.map((item) => (inner(item).length === 0 ? labelled(item) : null));
  if (items.length > 1 && facts.every((fact) => fact !== null))
    return [{ kind: "table", head: null, rows: facts }];

  const details = items.map((item) => inner(item).map(labelled));
  const labels = [...new Set(details.flat().map((detail) => detail?.[0]))];
  if (labels.length === 0 || labels.includes(undefined)) return bullets(items);
  return [
    {
      kind: "table",
      head: [heading, ...(labels as string[])],
      rows: items.map((item, index) => [
        textOf(item),
        ...labels.map((label) => details[index]?.find((detail) => detail?.[0] === label)?.[1] ?? ""),
      ]),
    },
  ];
};

/** The first column holds what the row is about, so it gets twice the room; before plain values it only names them. */
export const columnShares = ({ head, rows }: DocumentTable): number[] => {
  const shares = (head ?? rows[0] ?? []).map((_, column) => (column > 0 ? 1 : head ? 2 : 0.3));
  const total = shares.reduce((sum, share) => sum + share, 0);
  return shares.map((share) => share / total);
};

export const documentBlocks = (markdown: string): DocumentBlock[] => {
  let heading = "";
  return marked.lexer(markdown).flatMap((token): DocumentBlock[] => {
    switch (token.type) {
      case "heading":
        heading = plain(token);
        return [{ kind: "heading", level: (token as Tokens.Heading).depth, text: heading }];
      case "list":
        return listBlocks((token as Tokens.List).items, heading);
      case "table": {
        const { header, rows } = token as Tokens.Table;
        const cells = (row: Tokens.TableCell[]) => row.map(({ tokens }) => tokens.map(plain).join(""));
        return [{ kind: "table", head: cells(header), rows: rows.map(cells) }];
      }
      case "space":
        return [];
      default:
        return [{ kind: "paragraph", text: plain(token) }];
    }
  });
};
