import { notHereYetPage } from "./not-here-yet";

export const ItemsRoute = notHereYetPage("items.title");
