export { applyStoredTheme, THEME_STORAGE_KEY, themeChoices } from "./theme";
export { ThemeToggle } from "./theme-toggle";
