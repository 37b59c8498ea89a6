import { type AppLocale, withoutLocale } from "../lib/locales";

export interface TourStep {
  key: "meetings" | "items" | "folders";
  /** After the locale */
  path: string;
  /** What it talks about, by the names in `data-app-tour` */
  anchors: readonly string[];
  phoneAnchors: readonly string[];
}

const FOLDERS = ["nav-projects", "folders-actions", "folders-list"];

/** Each explains a page of the main navigation, on that page. */
export const TOUR_STEPS: readonly TourStep[] = [
  {
    key: "meetings",
    path: "/meetings",
    anchors: ["nav-meetings", "meetings-actions"],
    phoneAnchors: ["nav-meetings", "nav-record"],
  },
  {
    key: "items",
    path: "/items",
    anchors: ["nav-items-group"],
    phoneAnchors: ["nav-items", "nav-items-saved"],
  },
  { key: "folders", path: "/folders", anchors: FOLDERS, phoneAnchors: FOLDERS },
];

/** The step that belongs to a page; below zero on pages that the tour stays away from. */
export const stepOfPath = (pathname: string): number =>
  TOUR_STEPS.findIndex(({ path }) => {
    const place = withoutLocale(pathname).replace(/\/$/, "");
    return place === path || place === `${path}/saved`;
  });

export const pathOfStep = (locale: AppLocale, step: number): string =>
  `/${locale}${TOUR_STEPS[step]?.path ?? ""}`;
