/** What the build makes of the articles. */

declare module "help-data:titles" {
  const titles: Record<
    import("../lib/locales").AppLocale,
    readonly import("./list-help-articles").ListedHelpArticle[]
  >;
  export default titles;
}

declare module "help-data:search-*" {
  const index: import("./search/search-index").HelpSearchIndex;
  export default index;
}
