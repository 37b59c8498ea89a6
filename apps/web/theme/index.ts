export { applyStoredTheme, THEME_STORAGE_KEY, themeChoices } from "./theme";
