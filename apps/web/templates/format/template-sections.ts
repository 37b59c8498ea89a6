import { loadFlexibleTemplate } from "./flexible-template";

export interface TemplateSectionSpan {
  title: string;
  /** Places in the text, or in the list of sections of a layout */
  start: number;
  end: number;
}

const TITLED_HEADING = /(?<![^\n])##(?!#)[^\S\n]*(\S[^\n]*)/g;

/** The sections of any template, in order. */
export function templateSections(text: string): TemplateSectionSpan[] {
  const layout = loadFlexibleTemplate(text);
  if (layout) return layout.sections.map(({ title }, index) => ({ title, start: index, end: index + 1 }));

  const headings = [...text.matchAll(TITLED_HEADING)];
  const spans =
    headings.length === 0
      ? [{ title: "", start: 0, end: text.length }]
      : headings.map(({ 1: title = "", index }, place) => ({
          title: title.trim(),
          // What stands above the first heading belongs to it.
          start: place === 0 ? 0 : index,
          end: headings[place + 1]?.index ?? text.length,
        }));
  return spans.filter(({ start, end }) => text.slice(start, end).trim() !== "");
}
