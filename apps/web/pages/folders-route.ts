import { notHereYetPage } from "./not-here-yet";

export const foldersRoute = notHereYetPage("projects.title");
