export const THEME_STORAGE_KEY = "corvanel:theme";

export const themeChoices = ["light", "dark", "system"] as const;
export type ThemeChoice = (typeof themeChoices)[number];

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
  choice = readChoice();
  show();
  if (isFollowing) return;
  isFollowing = true;
  window.matchMedia("(prefers-color-scheme: dark)").addEventListener("change", show);
  window.addEventListener("storage", ({ key }) => {
    if (key === THEME_STORAGE_KEY || key === null) applyStoredTheme();
  });
}

export function chooseTheme(next: ThemeChoice): void {
  choice = next;
  show();
  try {
    localStorage.setItem(THEME_STORAGE_KEY, next);
  } catch {
    // The choice then holds for this window.
  }
}

function show(): void {
  document.documentElement.dataset.theme = isDarkTheme() ? "dark" : "light";
  for (const listener of listeners) listener();
}

function readChoice(): ThemeChoice {
  try {
    const stored = localStorage.getItem(THEME_STORAGE_KEY);
    return themeChoices.find((known) => known === stored) ?? "system";
  } catch {
    return "system";
  }
}
