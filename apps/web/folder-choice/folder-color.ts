import type { FolderColor } from "@rurove/api-client/resources/projects";

const CLASSES: Record<FolderColor, string> = {
  blue: "bg-folder-blue",
  cyan: "bg-folder-cyan",
  green: "bg-folder-green",
  lime: "bg-folder-lime",
  yellow: "bg-folder-yellow",
  orange: "bg-folder-orange",
  red: "bg-folder-red",
  pink: "bg-folder-pink",
  purple: "bg-folder-purple",
  brown: "bg-folder-brown",
};

/** The ground in a folder's colour; none for a folder without one. */
export const folderColorClassOf = (color: string | null | undefined): string | undefined =>
  color && Object.hasOwn(CLASSES, color) ? CLASSES[color as FolderColor] : undefined;
