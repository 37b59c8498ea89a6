export type { HelpCategory, HelpSlug } from "./categories";
export { HelpSolveLink } from "./help-solve-link";
export { type ListedHelpArticle, listHelpArticles } from "./list-help-articles";
export type { HelpSearch, HelpSearchHit } from "./search/create-help-search";
export { loadHelpSearch } from "./search/load-help-search";
