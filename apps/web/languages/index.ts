export { languagePickerCopy } from "../messages/language-picker-copy";
export { LanguageCombobox } from "./language-combobox";
export { languageInSentence, languageName } from "./language-name";
export { foldForSearch, languageDisplayName } from "./language-text";
export * from "./translation-languages";
export * from "./translation-setting";
