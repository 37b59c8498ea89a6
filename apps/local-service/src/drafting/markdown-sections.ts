export interface MarkdownSection {
  title: string;
  body: string;
}

export interface SectionedMarkdown {
  /** Everything above the first level-2 heading. */
  head: string;
  sections: MarkdownSection[];
}

export const splitSections = (markdown: string): SectionedMarkdown => {
  const [head = "", ...parts] = markdown.replaceAll("\r\n", "\n").split(/^##(?!#)[ \t]*/m);
  return {
    head: head.trim(),
    sections: parts.map((part) => {
      const [title = "", ...lines] = part.split("\n");
      return { title: title.trim(), body: lines.join("\n").trim() };
    }),
  };
};

export const joinSections = ({ head, sections }: SectionedMarkdown): string =>
  [head, ...sections.map(({ title, body }) => `## ${title}\n${body}`.trimEnd())]
    .filter(Boolean)
    .join("\n\n")
    .concat("\n");
