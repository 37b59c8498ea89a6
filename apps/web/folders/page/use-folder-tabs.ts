import { listConnectorHistory, listConnectors } from "@rurove/api-client/resources/connectors";
import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import { useEffect, useState } from "react";
import { enabledConnectorProviders } from "../../connectors/enabled-connectors";
import { appHistory, appLocation } from "../../navigation/app-location";
import { useAnswer } from "../../service/use-answer";
import { FOLDER_TABS, type FolderTab, withFolderTab } from "./folder-tabs";
import { folderUnsure } from "./use-folder";

/** The tabs that the folder has, and the one that is open. It stands in the address, and Back passes over it. */
export function useFolderTabs({ id, kind }: ProjectDetail, initialTab: FolderTab, loaded: object) {
  const [wish, setWish] = useState({ tab: initialTab, loaded });
  // Another link to this page may have another tab.
  if (wish.loaded !== loaded) setWish({ tab: initialTab, loaded });

  const hasHistory = useHasHistory(id);
  const isThere: Readonly<Record<FolderTab, boolean>> = {
    overview: true,
    members: kind !== "personal",
    glossary: true,
    connectorHistory: hasHistory ?? wish.tab === "connectorHistory",
  };
  const shown = isThere[wish.tab] ? wish.tab : "overview";

  const write = (tab: FolderTab) =>
    appHistory.replaceState(appHistory.state, "", withFolderTab(appLocation.href, tab));
  // biome-ignore lint/correctness/useExhaustiveDependencies: only what has gone by itself is taken out of the address
  useEffect(() => {
    if (shown !== wish.tab) write(shown);
  }, [shown, wish.tab]);

  return {
    tab: shown,
    tabs: FOLDER_TABS.filter((tab) => isThere[tab]),
    open(tab: FolderTab) {
      if (tab === shown) return;
      folderUnsure(id);
      setWish((now) => ({ ...now, tab }));
      write(tab);
    },
  };
}

/** Null until it is known. What can't be asked counts as there: its page tells more. */
function useHasHistory(folderId: string): boolean | null {
  const connectors = useAnswer(listConnectors);
  const history = useAnswer(listConnectorHistory, folderId);
  if (connectors.isPending || history.isPending) return null;
  const isOffered = !connectors.data || enabledConnectorProviders(connectors.data).length > 0;
  return isOffered || !history.data || history.data.entries.length > 0;
}
