/** Makes spellings comparable: without accents, in one width and one case. */
export const foldForSearch = (text: string): string =>
  text.normalize("NFKD").replace(/\p{M}/gu, "").toLowerCase().trim();

/** The name, and after it what its speakers call the language. */
export const languageDisplayName = (name: string, nativeName: string): string =>
  name === nativeName ? name : `${name} / ${nativeName}`;
