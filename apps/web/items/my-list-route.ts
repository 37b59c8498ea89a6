import { notHereYetPage } from "../ui/display/not-here-yet";

export const MyListRoute = notHereYetPage("savedItems.title");
