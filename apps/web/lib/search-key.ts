/** Two widths and two cases of the same letter are one: an input method writes ８ and Ａ where a title has 8 and a. */
export const evenLetters = (text: string): string => text.normalize("NFKC").toLowerCase();

/** What lists are searched by. Blanks don't count either: 「田中由美」 is the same member as 「田中 由美」. */
export const searchKey = (text: string): string => evenLetters(text).replace(/\s/g, "");
