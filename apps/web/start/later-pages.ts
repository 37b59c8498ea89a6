/**
 * Pages that no window begins with. The build makes a script of its own of them, and the first page is there before it
 * has been read.
 */
export { folderRoute } from "../folders/folder-route";
export { foldersRoute } from "../folders/folders-route";
export { myListRoute } from "../items/my-list/my-list-route";
export { itemsRoute } from "../items/search/items-route";
export { kitRoute } from "../kit-page/kit-route";
export { meetingBotRoute } from "../meeting-bot/meeting-bot-route";
export { MeetingReviewRoute } from "../review/meeting-review-route";
export { shareRoute } from "../shared-page/share-route";
export { NewMeetingRoute } from "./new-meeting-route";
