import { notHereYetPage } from "../ui/display/not-here-yet";

export const foldersRoute = notHereYetPage("projects.title");
