export { LanguageCombobox } from "./language-combobox";
export { languageInSentence, languageName } from "./language-name";
export { languagePickerCopy } from "./language-picker-copy";
export { foldForSearch, languageDisplayName } from "./language-text";
export * from "./translation-languages";
export * from "./translation-setting";
