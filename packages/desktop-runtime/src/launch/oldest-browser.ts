import { spawnSync } from "node:child_process";

/** By the number that Chromium, Chrome and Edge share. It is the oldest that Debian 12 and 13 install. */
export const OLDEST_BROWSER = 150;

export const NEEDED_BROWSER = `Chromium, Chrome or Edge ${OLDEST_BROWSER} or later`;

/**
 * What is needed and what was found, for whoever has to mend it. Null for a browser that will do. `product` is what it
 * calls itself, such as "Chromium 156.0.8078.159" or "Chrome/156.0.8078.159".
 */
export const whyRefused = (program: string, product: string): string | null => {
  const [version, number] = /(\d+)(?:\.\d+)+/.exec(product) ?? [];
  return Number(number) < OLDEST_BROWSER ? `${NEEDED_BROWSER} (${program} is ${version})` : null;
};

/** Asks the program itself, which takes a moment. On Windows it would open a window instead of answering. */
export const askWhyRefused = (program: string): string | null => {
  if (process.platform === "win32") return null;
  return whyRefused(program, spawnSync(program, ["--version"], { encoding: "utf8" }).stdout ?? "");
};
