import type { Translated } from "../../catalog";
import type * as ja from "../../ja/help/menu";

export const menu = {
  thisScreen: "Help for this screen",
  guide: "User guide",
  start: "Getting started guide",
  trouble: "Troubleshooting",
  news: "What’s new",
  center: "Help Center",
  allArticles: "All articles",
  tour: "Replay the screen tour",
  back: "Back",
  support: "Contact support",
  recordingContinues: "Opens in a new tab. Recording continues.",
} as const satisfies Translated<typeof ja.menu>;

export const search = {
  articles: "Articles",
  faq: "Common questions",
  resultCount: "{count, plural, one {# search result} other {# search results}}",
  minimum: "Enter at least 2 characters.",
  popular: "Popular articles",
  globalGroup: "Help articles",
  appSearchFailed: "Could not search meetings, content, or items. Please try again.",
} as const satisfies Translated<typeof ja.search>;

export const home = {
  title: "Help Center",
  subtitle: "From your first recording to approved minutes that reach everyone.",
  searchLabel: "Search Help",
  searchPlaceholder: "e.g. other people aren’t recorded",
  searchHint: "Type what you want to know, or the message on your screen.",
  tourTitle: "Screen tour",
  tourDescription: "See where meetings, items and folders are, right on the screen.",
  tourAction: "Start tour",
  noResultsTitle: "Nothing found",
  noResultsDescription: "Try fewer or different words.",
  clearSearch: "Clear search",
  readArticle: "Read article",
  resultCount: "Results: {count}",
  question: "What would you like to do?",
  popular: "Popular articles",
  browse: "Browse by task",
  viewAll: "View all ({count})",
  journeyDescription: "Four steps from the meeting to delivered minutes.",
  troubleDescription: "Find the fix by what you see on the screen.",
  faq: "Common questions",
  news: "What’s new",
  newFeature: "New",
  environment: "Supported environment",
  environmentBody: "Record online meetings with the desktop app, Chrome or Edge.",
  environmentAction: "Check your setup",
  welcome: "New here?",
  welcomeDescription: "Try everything from recording to sending with a made-up meeting.",
  journeyTitle: "Your first minutes",
  viewAllTrouble: "View all troubleshooting",
} as const satisfies Translated<typeof ja.home>;

export const categories = {
  meetings: "Meetings",
  minutes: "Create and edit minutes",
  organize: "Organize",
  settings: "Settings",
  troubleshooting: "Troubleshooting",
  start: "Getting started",
  record: "Record meetings",
  deliver: "Approve and deliver",
  find: "Find and share",
  trouble: "Troubleshooting",
  adopt: "Set up for your organization",
} as const satisfies Translated<typeof ja.categories>;
