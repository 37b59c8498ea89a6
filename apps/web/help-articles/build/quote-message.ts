import type { AppLocale } from "../../lib/locales";
import type { MessageCatalog } from "../../messages/catalog";
import { everyMessage } from "../../messages/every-message";

const isCount = (name: string): boolean => /^(?:count|n|min|minutes|needed|left|max)$/.test(name);

/** Stands for what differs each time. */
const anyValue = (name: string, locale: AppLocale): string => {
  if (locale === "ja") return "○";
  return isCount(name) ? "N" : "X";
};

function findMessage(path: string, locale: AppLocale): string | undefined {
  let found: string | MessageCatalog | undefined = everyMessage[locale];
  for (const key of path.split(".")) found = typeof found === "object" ? found[key] : undefined;
  return typeof found === "string" ? found : undefined;
}

/**
 * A text of the screens as an article quotes it. A value may be the path of another text; what is not named gets a
 * sign that says "any".
 */
export function quoteMessage(
  path: string,
  locale: AppLocale,
  values: Readonly<Record<string, string>> = {},
): string | undefined {
  // Some end with the space before a value that follows them on the screen.
  const message = findMessage(path, locale)?.trim();
  return (
    message &&
    fill(message.replace(/<\/?\w+>/g, ""), (name) => {
      const value = values[name];
      return value === undefined ? anyValue(name, locale) : (findMessage(value, locale) ?? value);
    })
  );
}

/** Puts values into a message. Of several forms it takes the one for everything else. */
function fill(message: string, put: (name: string) => string): string {
  let filled = "";
  for (let at = 0; at < message.length; at += 1) {
    if (message[at] !== "{") {
      filled += message[at];
      continue;
    }
    const end = closingBrace(message, at);
    const inner = message.slice(at + 1, end);
    const [name = ""] = /^\w+/.exec(inner) ?? [];
    const form = formForAllOthers(inner);
    filled += form === undefined ? put(name) : fill(form, put).replaceAll("#", put(name));
    at = end;
  }
  return filled;
}

/** The forms may have forms of their own, each with one for everything else. */
function formForAllOthers(forms: string): string | undefined {
  for (let after = 0; ; ) {
    const open = forms.indexOf("{", after);
    if (open < 0) return undefined;
    const end = closingBrace(forms, open);
    if (/\bother\s*$/.test(forms.slice(after, open))) return forms.slice(open + 1, end);
    after = end + 1;
  }
}

function closingBrace(text: string, open: number): number {
  let depth = 0;
  for (let at = open; at < text.length; at += 1) {
    if (text[at] === "{") depth += 1;
    if (text[at] === "}") depth -= 1;
    if (depth === 0) return at;
  }
  return text.length;
}
