/** What one language says in one part of an article. */
export interface Words {
  /** "body", or "body tab" where a branch has its own */
  fields: Map<string, string>;
  /** Paragraphs, or the lines of a list */
  lines: string[];
}

/**
 * Reads the words of an article. Its head stands first, then each part under its anchor:
 *
 *     title: Record an online meeting
 *
 *     ## start-recording
 *     title: Start recording
 *     - A paragraph.
 */
export function readWords(source: string): { parts: Map<string, Words>; faults: string[] } {
  let words: Words = { fields: new Map(), lines: [] };
  const parts = new Map([["", words]]);
  const faults: string[] = [];
  for (const line of source.split(/\r?\n/).map((text) => text.trim())) {
    const [, part] = /^## (\S+)$/.exec(line) ?? [];
    const [, name, text] = /^([a-z]+(?: [^:]+)?): (.+)$/.exec(line) ?? [];
    if (part) {
      if (parts.has(part)) faults.push(`“${part}” is there twice`);
      words = { fields: new Map(), lines: [] };
      parts.set(part, words);
    } else if (line.startsWith("- ")) words.lines.push(line.slice(2));
    else if (name && text) {
      if (words.fields.has(name)) faults.push(`“${name}” is there twice: ${text}`);
      words.fields.set(name, text);
    } else if (line) faults.push(`neither a part, a field nor a paragraph: ${line}`);
  }
  return { parts, faults };
}
