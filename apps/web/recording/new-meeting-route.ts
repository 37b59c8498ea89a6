import { notHereYetPage } from "../ui/display/not-here-yet";

export const NewMeetingRoute = notHereYetPage("nav.meetings");
