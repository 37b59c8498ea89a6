import { notHereYetPage } from "./not-here-yet";

export const MyListRoute = notHereYetPage("savedItems.title");
