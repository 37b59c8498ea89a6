/** Rows on a page of either list */
export const PAGE_SIZE = 20;
