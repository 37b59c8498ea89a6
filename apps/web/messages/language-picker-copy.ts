import type { AppLocale } from "../lib/locales";

export interface LanguagePickerCopy {
  auto: string;
  search: string;
  priority: string;
  rest: string;
  compactPriority: string;
  /** Stands before every language name and says nothing in a list of languages */
  languagePrefix: string;
  noResults: string;
}

/** The picker's own texts; its label comes from the caller. */
export const languagePickerCopy: Record<AppLocale, LanguagePickerCopy> = {
  ja: {
    auto: "自動認識",
    search: "言語を検索",
    priority: "主な言語",
    rest: "その他の対応言語",
    compactPriority: "よく使う言語",
    languagePrefix: "",
    noResults: "該当する言語がありません。検索語を変えてください。",
  },
  en: {
    auto: "Detect automatically",
    search: "Search languages",
    priority: "Main languages",
    rest: "Other supported languages",
    compactPriority: "Popular",
    languagePrefix: "",
    noResults: "No languages found. Try another search.",
  },
  vi: {
    auto: "Tự nhận dạng",
    search: "Tìm ngôn ngữ",
    priority: "Ngôn ngữ chính",
    rest: "Các ngôn ngữ khác được hỗ trợ",
    compactPriority: "Phổ biến",
    languagePrefix: "Tiếng ",
    noResults: "Không tìm thấy ngôn ngữ. Hãy đổi từ tìm kiếm.",
  },
};
