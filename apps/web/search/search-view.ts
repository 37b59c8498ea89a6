import type { SearchKind } from "@rurove/api-client/resources/search";

/** What is searched for, and which part of the answer is on screen. */
export interface SearchView {
  query: string;
  kind: SearchKind;
  offset: number;
}

export const SEARCH_KINDS: readonly SearchKind[] = ["all", "meeting", "content", "item"];

/** In this order on phones, each under its own heading */
export const SEARCH_GROUPS = ["meeting", "content", "item"] as const;

export const FRESH_SEARCH: SearchView = { query: "", kind: "all", offset: 0 };

/** The service knows no page behind this one. */
const LAST_OFFSET = 10_000;

/** In pages counted from 1 */
export const pagesOf = ({ total, limit }: { total: number; limit: number }): number =>
  Math.min(Math.ceil(total / limit), Math.floor(LAST_OFFSET / limit) + 1);
