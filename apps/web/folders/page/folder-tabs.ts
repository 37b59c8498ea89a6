export const FOLDER_TABS = ["overview", "members", "glossary", "connectorHistory"] as const;
export type FolderTab = (typeof FOLDER_TABS)[number];

/** How the address names them; the first tab has no name there. */
const QUERY: Readonly<Record<FolderTab, string | null>> = {
  overview: null,
  members: "members",
  glossary: "glossary",
  connectorHistory: "history",
};

export function folderTabOf(query: string | string[] | undefined): FolderTab {
  const name = [query].flat()[0];
  return FOLDER_TABS.find((tab) => name !== undefined && QUERY[tab] === name) ?? "overview";
}

/** The same address with another tab. */
export function withFolderTab(href: string, tab: FolderTab): string {
  const url = new URL(href);
  url.searchParams.delete("tab");
  const name = QUERY[tab];
  if (name) url.searchParams.set("tab", name);
  return url.href;
}
