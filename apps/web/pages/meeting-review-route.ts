import { notHereYetPage } from "./not-here-yet";

export const MeetingReviewRoute = notHereYetPage("nav.meetings");
