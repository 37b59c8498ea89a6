import { notHereYetPage } from "../ui/display/not-here-yet";

export const shareRoute = notHereYetPage("nav.meetings");
