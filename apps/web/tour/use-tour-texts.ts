import { useIsPhone } from "../lib/viewport";
import { useTranslations } from "../messages";
import type { TourStep } from "./tour-steps";

const TITLES = { meetings: "meetings", items: "items", folders: "projects" } as const;

/** What the tour says, in the words of the controls that it talks about. */
export function useTourTexts() {
  const t = useTranslations("tour");
  const common = useTranslations("common");
  const isPhone = useIsPhone();
  const names = {
    record: common("app.tabRecord"),
    otherWays: common("live.phone.otherWaysRow"),
    meetings: common("nav.meetings"),
    items: common("app.tabItems"),
    allItems: common("savedItems.allItems"),
    myList: common(isPhone ? "app.tabSaved" : "savedItems.title"),
    personal: common("projects.personalName"),
  };
  return {
    t,
    inviteTitle: t(isPhone ? "inviteTitlePhone" : "inviteTitle", names),
    titleOf: ({ key }: TourStep) => common(`nav.${TITLES[key]}`),
    bodyOf: ({ key }: TourStep) => t(isPhone && key !== "folders" ? `${key}Phone` : key, names),
  };
}
