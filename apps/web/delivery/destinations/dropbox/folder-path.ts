/** Every folder on the way to one, from the top down: "/営業" and "/営業/2026" for "/営業/2026". */
export function foldersOnTheWay(path: string): { path: string; name: string }[] {
  const names = path.split("/").filter(Boolean);
  return names.map((name, index) => ({ name, path: `/${names.slice(0, index + 1).join("/")}` }));
}

/** The top has no name. */
export const folderName = (path: string): string => foldersOnTheWay(path).at(-1)?.name ?? "";

/** "" for the top. */
export const parentFolder = (path: string): string => foldersOnTheWay(path).at(-2)?.path ?? "";
