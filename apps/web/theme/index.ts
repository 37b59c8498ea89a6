export { applyStoredTheme, storedTheme, themeChoices } from "./theme";
