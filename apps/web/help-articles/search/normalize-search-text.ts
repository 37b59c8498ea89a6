import type { AppLocale } from "../../lib/locales";

const KATAKANA = /[\u30a1-\u30f6]/g;
const toHiragana = (letter: string): string => String.fromCharCode(letter.charCodeAt(0) - 0x60);

/**
 * Makes spellings comparable. Japanese loses its spaces and its katakana, Vietnamese its accents; in both, and in
 * English, case, width and punctuation don't matter.
 */
export function normalizeSearchText(text: string, locale: AppLocale): string {
  const even = text.normalize("NFKC").toLocaleLowerCase(locale);
  if (locale === "ja") return even.replace(KATAKANA, toHiragana).replace(/[\s\p{P}\p{S}]/gu, "");
  const plain = locale === "vi" ? even.normalize("NFD").replace(/\p{M}/gu, "").replaceAll("đ", "d") : even;
  return plain.replace(/[\s\p{P}\p{S}]+/gu, " ").trim();
}

/** From where to where in the source a normalised letter stands; the end is exclusive. */
export type SourceRange = [start: number, end: number];

/** The normalised text with the place that each of its code units comes from. */
export function normalizeWithOffsets(
  text: string,
  locale: AppLocale,
): { normalized: string; offsets: SourceRange[] } {
  let normalized = "";
  const offsets: SourceRange[] = [];
  const clusters = new Intl.Segmenter(locale, { granularity: "grapheme" }).segment(text);
  for (const { segment, index } of clusters) {
    const end = index + segment.length;
    const units = normalizeSearchText(segment, locale) || (locale === "ja" ? "" : " ");
    for (const unit of units.split("")) {
      if (unit !== " " || (normalized && !normalized.endsWith(" "))) {
        normalized += unit;
        offsets.push([index, end]);
      } else {
        const before = offsets.at(-1);
        if (before) before[1] = end;
      }
    }
  }
  if (normalized.endsWith(" ")) {
    normalized = normalized.slice(0, -1);
    offsets.pop();
  }
  return { normalized, offsets };
}
