import { folderRoute } from "../folders/folder-route";
import { foldersRoute } from "../folders/folders-route";
import { FoldersSkeleton } from "../folders/folders-skeleton";
import { ItemsRoute } from "../items/items-route";
import { ItemsSkeleton } from "../items/items-skeleton";
import { MyListRoute } from "../items/my-list-route";
import { kitRoutes } from "../kit-page/kit-routes";
import { meetingsRoute } from "../meetings/meetings-route";
import { defineRoute, findRoute } from "../navigation/define-route";
import { meetingBotRoute } from "../recording/meeting-bot-route";
import { NewMeetingRoute } from "../recording/new-meeting-route";
import { MeetingReviewRoute } from "../review/meeting-review-route";
import { shareRoute } from "../sharing/share-route";
import { rootRoute } from "./root-route";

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
