import { execFileSync } from "node:child_process";
import { recall, remember } from "./user-data";

const LOCALE = /^[\w.@-]+$/;
/** These know no letters but the English ones. */
const PLAIN = ["C", "POSIX"];

const ask = (): string | null => {
  try {
    return execFileSync("locale", ["charmap"], {
      encoding: "utf8",
      stdio: ["ignore", "pipe", "ignore"],
    }).trim();
  } catch {
    return null;
  }
};

/**
 * Whether the browser would write file names in letters that Japanese has none of: every one would become "download".
 * That is also so under a locale that the system doesn't have. The browser's start waits for the answer, so a good one
 * is remembered.
 */
export const lacksLetters = (userData: string, env = process.env): boolean => {
  const locale = env.LC_ALL || env.LC_CTYPE || env.LANG || "C";
  if (PLAIN.includes(locale)) return true;
  if (recall(userData, "charset", LOCALE) === locale) return false;
  const charset = ask();
  if (charset === "UTF-8") remember(userData, "charset", locale);
  return charset !== null && charset !== "UTF-8";
};
