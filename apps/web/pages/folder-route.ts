import { notHereYetPage } from "./not-here-yet";

export const folderRoute = notHereYetPage("projects.title");
