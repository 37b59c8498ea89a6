/** In the texts of an article a link stands as `[words](address)`, made by the build and never typed. */
const LINK = /\[([^\]]+)\]\(([^)]+)\)/;

export const makeLink = (words: string, address: string): string => `[${words}](${address})`;

export const withoutLinks = (text: string): string => text.replace(new RegExp(LINK, "g"), "$1");

/** What stands before the first link, its words and its address, what stands before the next … */
export const splitAtLinks = (text: string): string[] => text.split(LINK);
