import { notHereYetPage } from "../../ui/display/not-here-yet";

export const myListRoute = notHereYetPage("savedItems.title");
