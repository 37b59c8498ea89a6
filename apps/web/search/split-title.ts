import type { SearchResultItem } from "@rurove/api-client/resources/search";

type Mark = [start: number, end: number];

export interface MarkedText {
  text: string;
  marks: readonly Mark[];
}

/** The excerpt of a meeting or an item often begins with its title: tells the two apart, each with its marks. */
export function splitTitle({ title, excerpt }: Pick<SearchResultItem, "title" | "excerpt">): {
  name: MarkedText;
  rest: MarkedText | null;
} {
  const { text, marks } = excerpt;
  if (!text.startsWith(title)) return { name: { text: title, marks: [] }, rest: text ? excerpt : null };
  const from = text.length - text.slice(title.length).trimStart().length;
  return {
    name: {
      text: title,
      marks: marks
        .filter(([start]) => start < title.length)
        .map(([start, end]) => [start, Math.min(end, title.length)]),
    },
    rest:
      from < text.length
        ? {
            text: text.slice(from),
            marks: marks
              .filter(([, end]) => end > from)
              .map(([start, end]) => [Math.max(0, start - from), end - from]),
          }
        : null,
  };
}
