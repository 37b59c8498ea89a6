import { basename } from "node:path";

const decoded = (text: string): string | null => {
  try {
    return decodeURIComponent(text);
  } catch {
    return null;
  }
};

/** What a server calls the file that it sends; the last part of its address when it does not say. */
export const suggestedName = (url: string, disposition: string | null): string => {
  const [, international] = /filename\*=UTF-8''([^;]+)/i.exec(disposition ?? "") ?? [];
  const [, quoted, plain] = /filename=(?:"([^"]*)"|([^;]+))/i.exec(disposition ?? "") ?? [];
  const name =
    decoded(international ?? "") || quoted || plain?.trim() || decoded(new URL(url).pathname) || "";
  return basename(name);
};
