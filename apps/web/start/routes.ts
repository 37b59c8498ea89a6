import { folderRoute } from "../folders/folder-route";
import { foldersRoute } from "../folders/folders-route";
import { FoldersSkeleton } from "../folders/folders-skeleton";
import { ItemsRoute } from "../items/items-route";
import { ItemsSkeleton } from "../items/items-skeleton";
import { MyListRoute } from "../items/my-list-route";
import { kitRoutes } from "../kit-page/kit-routes";
import { meetingBotRoute } from "../meeting-bot/meeting-bot-route";
import { meetingsRoute } from "../meetings/meetings-route";
import { defineRoute, findRoute, type PageFrame } from "../navigation/define-route";
import { MeetingReviewRoute } from "../review/meeting-review-route";
import { ReviewSkeleton } from "../review/review-skeleton";
import { shareRoute } from "../shared-page/share-route";
import { NewMeetingRoute } from "./new-meeting-route";
import { rootRoute } from "./root-route";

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
  defineRoute("/meetings/new", NewMeetingRoute, NEW_MEETING),
  defineRoute(
    "/meetings/:id/review",
    MeetingReviewRoute,
    { needsWidth: true, onPhones: "back" },
    ReviewSkeleton,
  ),
  defineRoute("/meetings/:id/bot", meetingBotRoute, {
    needsWidth: true,
    startsMeeting: true,
    onPhones: "header",
  }),
  defineRoute("/items", ItemsRoute, OVERVIEW, ItemsSkeleton),
  defineRoute("/items/saved", MyListRoute, OVERVIEW, ItemsSkeleton),
  defineRoute("/folders", foldersRoute, OVERVIEW, FoldersSkeleton),
  defineRoute("/folders/:id", folderRoute, {}, FoldersSkeleton),
  defineRoute("/share/:shareId", shareRoute, false),
  ...kitRoutes,
];

export const matchRoute = (path: string) => findRoute(ROUTES, path);
