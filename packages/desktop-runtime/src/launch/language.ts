import { preferredLanguages } from "./preferred-languages";
import { recall, remember } from "./user-data";

const TAG = /^[a-z]{2,3}(?:-[a-z\d]{2,8})*$/i;

/** Of the browser's own texts: that of the pages when they were last on show, before that the system's. */
export const browserLanguage = (userData: string): string | undefined =>
  recall(userData, "language", TAG) ?? preferredLanguages()[0];

/** The browser learns its language only when it starts. */
export const rememberLanguage = (userData: string, tag: string): void => {
  if (TAG.test(tag) && tag !== browserLanguage(userData)) remember(userData, "language", tag);
};
