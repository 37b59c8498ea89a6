import { notHereYetPage } from "../ui/display/not-here-yet";

export const ItemsRoute = notHereYetPage("items.title");
