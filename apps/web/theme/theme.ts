import { readChoice, storeChoice, storedOption } from "../lib/stored-choice";

export const themeChoices = ["light", "dark", "system"] as const;
export type ThemeChoice = (typeof themeChoices)[number];

export const storedTheme = storedOption("corvanel:theme", themeChoices, "system");

let choice: ThemeChoice = "system";
let isFollowing = false;
const listeners = new Set<() => void>();

export const getThemeChoice = (): ThemeChoice => choice;

export const isDarkTheme = (): boolean =>
  choice === "dark" || (choice === "system" && window.matchMedia("(prefers-color-scheme: dark)").matches);

export function subscribeTheme(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Shows the theme that the user chose, and from then on follows the system and the other windows. */
export function applyStoredTheme(): void {
  choice = readChoice(storedTheme);
  show();
  if (isFollowing) return;
  isFollowing = true;
  window.matchMedia("(prefers-color-scheme: dark)").addEventListener("change", show);
  window.addEventListener("storage", ({ key }) => {
    if (key === storedTheme.key || key === null) applyStoredTheme();
  });
}

export function chooseTheme(next: ThemeChoice): void {
  choice = next;
  show();
  storeChoice(storedTheme, next);
}

function show(): void {
  document.documentElement.dataset.theme = isDarkTheme() ? "dark" : "light";
  for (const listener of listeners) listener();
}
