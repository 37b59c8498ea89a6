import { notHereYetPage } from "./not-here-yet";

export const shareRoute = notHereYetPage("nav.meetings");
