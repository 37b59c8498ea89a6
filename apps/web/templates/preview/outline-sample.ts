import { cleanMinutesMarkdown } from "../../document/clean-minutes-markdown";
import { parseTemplateOutline } from "../format/template-outline";
import { templateSampleValues } from "./template-sample-values";

/** Puts an example in the place of each instruction. Those that leave everything to the AI stay. */
export const fillTemplateSample = (text: string): string =>
  text
    .replace(/〈([^〉]+)〉/g, (_, asked: string) =>
      Object.hasOwn(templateSampleValues, asked) ? (templateSampleValues[asked] as string) : `${asked}の例`,
    )
    .replaceAll("[HH:MM:SS]", "[00:12:34]");

interface OutlineSample {
  preamble: string;
  /** Without those that minutes would leave out; `position` counts them all, as the editor does. */
  sections: { position: number; text: string }[];
}

/** Minutes as an outline would make them. `aiContent` stands where the AI writes without an instruction. */
export function outlineSample(content: string, aiContent: string): OutlineSample {
  const sample = (text: string) =>
    cleanMinutesMarkdown(fillTemplateSample(text).replaceAll("〈〉", () => aiContent));
  const { preamble, sections } = parseTemplateOutline(content);
  return {
    preamble: sample(preamble),
    sections: sections
      .map(({ heading, lines }, position) => ({
        position,
        text: sample(heading + lines.map(({ raw }) => raw).join("\n")),
      }))
      .filter(({ text }) => text !== ""),
  };
}
