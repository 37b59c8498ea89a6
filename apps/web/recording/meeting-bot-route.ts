import { notHereYetPage } from "../ui/display/not-here-yet";

export const meetingBotRoute = notHereYetPage("meetingBot.title");
