import { notHereYetPage } from "./not-here-yet";

export const meetingBotRoute = notHereYetPage("meetingBot.title");
