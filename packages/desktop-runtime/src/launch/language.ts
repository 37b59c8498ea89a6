import { readFileSync, writeFileSync } from "node:fs";
import { preferredLanguages } from "./preferred-languages";
import { lastingPath } from "./user-data";

const TAG = /^[a-z]{2,3}(?:-[a-z\d]{2,8})*$/i;

const fileIn = (userData: string) => lastingPath(userData, "language");

/** Of the browser's own texts: that of the pages when they were last on show, before that the system's. */
export const browserLanguage = (userData: string): string | undefined => {
  try {
    const kept = readFileSync(fileIn(userData), "utf8");
    if (TAG.test(kept)) return kept;
  } catch {
    // This is the first start.
  }
  return preferredLanguages()[0];
};

/** The browser learns its language only when it starts. */
export const rememberLanguage = (userData: string, tag: string): void => {
  if (TAG.test(tag) && tag !== browserLanguage(userData)) writeFileSync(fileIn(userData), tag);
};
