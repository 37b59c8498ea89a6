import { FolderSkeleton } from "../folders/folder-skeleton";
import { FoldersSkeleton } from "../folders/folders-skeleton";
import { ItemsSkeleton } from "../items/items-skeleton";
import { meetingsRoute } from "../meetings/meetings-route";
import { defineRoute, findRoute, type PageFrame, type PageLoader } from "../navigation/define-route";
import { ReviewSkeleton } from "../review/review-skeleton";
import { rootRoute } from "./root-route";

export const loadLaterPages = () => import("./later-pages");

/** For a page that no window begins with: one of `later-pages.ts`. */
const later =
  (name: keyof Awaited<ReturnType<typeof loadLaterPages>>): PageLoader =>
  async (args) =>
    (await loadLaterPages())[name](args);

const OVERVIEW: PageFrame = { isOverview: true };
/** New meetings that begin with a form; the others record and need the whole height. */
const FORM_SOURCES = ["meeting-bot", "upload-audio", "import-transcript"];
const NEW_MEETING: PageFrame = {
  needsWidth: true,
  startsMeeting: true,
  onPhones({ pathname, searchParams }) {
    // After a recording the page stays, and its address is the one of the meeting's review.
    if (pathname.endsWith("/review")) return "back";
    return FORM_SOURCES.includes(searchParams.get("source") ?? "") ? "tabs" : "header";
  },
};

/** Every page of the application by its path after the locale; the first that fits wins. */
export const ROUTES = [
  defineRoute("", rootRoute),
  defineRoute("/meetings", meetingsRoute, OVERVIEW),
  defineRoute("/meetings/new", later("NewMeetingRoute"), NEW_MEETING),
  defineRoute(
    "/meetings/:id/review",
    later("MeetingReviewRoute"),
    { needsWidth: true, onPhones: "back" },
    ReviewSkeleton,
  ),
  defineRoute("/meetings/:id/bot", later("meetingBotRoute"), {
    needsWidth: true,
    startsMeeting: true,
    onPhones: "header",
  }),
  defineRoute("/items", later("itemsRoute"), OVERVIEW, ItemsSkeleton),
  defineRoute("/items/saved", later("myListRoute"), OVERVIEW, ItemsSkeleton),
  defineRoute("/folders", later("foldersRoute"), OVERVIEW, FoldersSkeleton),
  defineRoute("/folders/:id", later("folderRoute"), {}, FolderSkeleton),
  defineRoute("/share/:shareId", later("shareRoute"), false),
  defineRoute("/kit", later("kitRoute"), false),
];

export const matchRoute = (path: string) => findRoute(ROUTES, path);
