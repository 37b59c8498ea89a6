export type { HelpCategory, HelpSlug } from "./categories";
export { helpPathForLiveError } from "./help-path-for-live-error";
export { type ListedHelpArticle, listHelpArticles } from "./list-help-articles";
export type { HelpSearch, HelpSearchHit } from "./search/create-help-search";
export { loadHelpSearch } from "./search/load-help-search";
