import { folderRoute } from "../pages/folder-route";
import { foldersRoute } from "../pages/folders-route";
import { FoldersSkeleton } from "../pages/folders-skeleton";
import { ItemsRoute } from "../pages/items-route";
import { ItemsSkeleton } from "../pages/items-skeleton";
import { kitRoutes } from "../pages/kit-routes";
import { meetingBotRoute } from "../pages/meeting-bot-route";
import { MeetingReviewRoute } from "../pages/meeting-review-route";
import { meetingsRoute } from "../pages/meetings-route";
import { MyListRoute } from "../pages/my-list-route";
import { NewMeetingRoute } from "../pages/new-meeting-route";
import { shareRoute } from "../pages/share-route";
import { rootRoute } from "../start/root-route";
import { defineRoute, findRoute } from "./define-route";

/** Every page of the application by its path after the locale; the first that fits wins. */
export const ROUTES = [
  defineRoute("", rootRoute),
  defineRoute("/meetings", meetingsRoute),
  defineRoute("/meetings/new", NewMeetingRoute),
  defineRoute("/meetings/:id/review", MeetingReviewRoute),
  defineRoute("/meetings/:id/bot", meetingBotRoute),
  defineRoute("/items", ItemsRoute, true, ItemsSkeleton),
  defineRoute("/items/saved", MyListRoute, true, ItemsSkeleton),
  defineRoute("/folders", foldersRoute, true, FoldersSkeleton),
  defineRoute("/folders/:id", folderRoute, true, FoldersSkeleton),
  defineRoute("/share/:shareId", shareRoute, false),
  ...kitRoutes,
];

export const matchRoute = (path: string) => findRoute(ROUTES, path);
