import { notHereYetPage } from "../ui/display/not-here-yet";

export const folderRoute = notHereYetPage("projects.title");
