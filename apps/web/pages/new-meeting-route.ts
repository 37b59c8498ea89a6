import { notHereYetPage } from "./not-here-yet";

export const NewMeetingRoute = notHereYetPage("nav.meetings");
