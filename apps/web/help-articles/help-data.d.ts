/** What the build makes of the articles. */

declare module "help-data:titles" {
  const titles: Record<
    import("../lib/locales").AppLocale,
    readonly import("./list-help-articles").ListedHelpArticle[]
  >;
  export default titles;
}

declare module "help-data:explained" {
  /** The article that explains a message of the screens */
  const explained: Readonly<Record<string, import("./categories").HelpSlug | undefined>>;
  export default explained;
}

declare module "help-data:search-*" {
  const index: import("./search/search-index").HelpSearchIndex;
  export default index;
}
