export type { HelpCategory, HelpSlug } from "./categories";
export { helpPathForLiveError } from "./help-path-for-live-error";
export { type ListedHelpArticle, listHelpArticles } from "./list-help-articles";
export { loadHelpSearch } from "./search/load-help-search";
export type { HelpSearch, HelpSearchHit } from "./search/search-help-articles";
