import { notHereYetPage } from "./not-here-yet";

export const meetingsRoute = notHereYetPage("sessions.title");
