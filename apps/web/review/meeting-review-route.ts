import { notHereYetPage } from "../ui/display/not-here-yet";

export const MeetingReviewRoute = notHereYetPage("nav.meetings");
