import { readFileSync } from "node:fs";
import { join } from "node:path";

const TOKENS = join(import.meta.dirname, "../../../theme/tokens.css");

/** A sheet with those of the application's colours that it uses; light or dark, as the system is. */
export function readStyle(file: string): string {
  const sheet = readFileSync(file, "utf8");
  const tokens = readFileSync(TOKENS, "utf8");
  const colours = [...new Set(sheet.match(/--color-[\w-]+/g))].map((name) => {
    const [line] = new RegExp(`${name}: [^;]+;`).exec(tokens) ?? [];
    if (!line) throw new Error(`The theme has no ${name}`);
    return line;
  });
  return `:root { color-scheme: light dark; ${colours.join(" ")} }\n${sheet}`;
}
