import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/app";

export const app = {
  tabSaved: "My item list",
  createMeeting: "Create a meeting",
  createLoading: "Getting ready…",
  createLoadError: "The new-meeting screen could not be opened. Please try again.",
  tabItems: "Items",
  tabRecord: "Record",
  back: "Back",
  navCollapse: "Collapse",
  navExpand: "Expand menu",
  desktopApp: {
    title: "Desktop app",
    body: "Record PC audio without sharing your screen.",
    download: "Download",
    close: "Close",
    tooltip: "Download the desktop app",
  },
  name: "RUROVE",
  tagline: "From meetings to action.",
} as const satisfies Translated<typeof ja.app>;

export const legal = {
  label: "Terms and privacy",
  terms: "Terms of Service",
  privacy: "Privacy Policy",
} as const satisfies Translated<typeof ja.legal>;

export const linkPreview = {
  title: "RUROVE — From meetings to action.",
  description: "Record your meetings and turn them into approved minutes and next steps.",
  imageAlt: "RUROVE logo",
  pageTitle: "{page} | RUROVE",
  shareTitle: "Shared meeting | RUROVE",
  shareDescription: "Open a meeting shared with you in RUROVE.",
} as const satisfies Translated<typeof ja.linkPreview>;

/** How two pieces of text become one */
export const punctuation = {
  bracketed: "{words} ({more})",
  labelled: "{label}: {words}",
} as const satisfies Translated<typeof ja.punctuation>;

export const nav = {
  meetings: "Meetings",
  items: "Meeting items",
  projects: "Folders",
} as const satisfies Translated<typeof ja.nav>;

export const home = {
  subtitle: "From the recording to what comes next.",
} as const satisfies Translated<typeof ja.home>;

export const pageStatus = {
  notFoundTitle: "Page not found",
  missingPageBody: "The address may have changed, or the page may have been removed.",
  notFoundBody:
    "The meeting may have been deleted, or you may not have permission to see it. Look for it in your meetings list.",
  errorTitle: "This page could not be shown",
  errorBody: "This may be a temporary problem. Load the page again, or go back to your meetings list.",
  errorCode: "Error code: {code}",
  retry: "Load again",
  backToMeetings: "Back to meetings",
} as const satisfies Translated<typeof ja.pageStatus>;
