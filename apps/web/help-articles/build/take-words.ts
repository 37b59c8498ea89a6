import type { AppLocale } from "../../lib/locales";
import { helpArticlePath } from "../../lib/paths";
import type { ArticleText } from "./article";
import { makeLink } from "./links";
import type { Picture } from "./pictures";
import { quoteMessage } from "./quote-message";
import type { Words } from "./read-words";
import type { StepField } from "./structure";

export interface WordsSource {
  locale: AppLocale;
  parts: ReadonlyMap<string, Words>;
  titleOf(slug: string): string | undefined;
  pictureOf(shot: string): Picture | undefined;
  report(fault: string): void;
}

/** Hands out the words of one part, and reports what the structure asks for and what it doesn't know. */
export function takeWords({ locale, parts, titleOf, report }: WordsSource, part: string) {
  const words = parts.get(part);
  /** What the structure has asked for, as it has to be written */
  const wanted: string[] = [];
  const left = new Set(words?.fields.keys());
  // Any part may have some, in each language its own.
  if (part) left.delete("keywords");
  const quoted = new Set<string>();
  const complain = (fault: string) => report(`${part || "head"}: ${fault}`);

  const quote = (path: string, values: string[]): string | undefined => {
    if (path === "article") return titleOf(values[0] ?? "");
    if (path === "part") {
      const fields = parts.get(values[0] ?? "")?.fields;
      return fields?.get("title") ?? fields?.get("heading") ?? fields?.get("problem");
    }
    quoted.add(path);
    return quoteMessage(path, locale, Object.fromEntries(values.map((value) => value.split("="))));
  };
  /** Puts in what the text names: a text of the screens, another article, or a part of this one. */
  const complete = (text: string): string =>
    text.replace(/\{([^{}]+)\}/g, (whole, inner: string) => {
      const [path = "", ...values] = inner.split(" ");
      const found = quote(path, values);
      if (!found) {
        complain(`nothing is called ${whole}`);
        return whole;
      }
      if (path === "article") return makeLink(found, helpArticlePath(locale, values[0] ?? ""));
      // The title of a part may itself name a text.
      return path === "part" ? makeLink(complete(found), `#${values[0]}`) : found;
    });

  const text = (name: string): string => {
    wanted.push(`${name}: `);
    left.delete(name);
    const found = words?.fields.get(name);
    if (words && !found) complain(`“${name}” is missing`);
    return found ? complete(found) : "";
  };

  return {
    text,
    lines(count: number): string[] {
      for (let line = 0; line < count; line += 1) wanted.push("- ");
      const lines = words?.lines ?? [];
      if (words && lines.length !== count) complain(`has ${lines.length} lines instead of ${count}`);
      return lines.map(complete);
    },
    stepText: (field: StepField, branches: readonly { id: string }[] | undefined): ArticleText =>
      branches
        ? branches.map(({ id }) => ({ branch: id, text: text(`${field} ${id}`) }))
        : [{ text: text(field) }],
    /** So many fields that begin with a word and have a label of their own after it: "desktop Mac". */
    labelled(name: string, count: number): { label?: string; text: string }[] {
      const names = [...left].filter((field) => field === name || field.startsWith(`${name} `));
      if (words && names.length !== count) complain(`has ${names.length} “${name}” instead of ${count}`);
      if (!words) for (let field = 0; field < count; field += 1) wanted.push(`${name} …: `);
      return names.map((field) => ({ label: field.slice(name.length + 1) || undefined, text: text(field) }));
    },
    /** To be called when all has been taken. */
    end(quotes: readonly string[] = []): void {
      if (!words) {
        const texts = quotes.map((path) => `{${path}} ${quoteMessage(path, locale)}`);
        report(["is missing:", "", `## ${part}`, ...wanted, ...texts, ""].join("\n"));
        return;
      }
      for (const name of left) complain(`the structure has no “${name}”`);
      for (const path of quotes) if (!quoted.has(path)) complain(`doesn't quote ${path}`);
      for (const path of quoted) if (!quotes.includes(path)) complain(`the structure doesn't quote ${path}`);
    },
  };
}
