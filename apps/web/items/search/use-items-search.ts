import type { FoundItem, ItemPage } from "@rurove/api-client/resources/items";
import type { ProjectList } from "@rurove/api-client/resources/projects";
import { useAddressView } from "../../navigation/use-address-view";
import { type LoadedAnswer, useLoadedAnswer } from "../../service/loaded-answer";
import { useLastPage } from "../list/use-last-page";
import { type ItemsView, itemsAddress } from "./items-view";

export interface LoadedItems {
  /** What was asked for */
  view: ItemsView;
  loaded: LoadedAnswer<ItemPage<FoundItem> | undefined>;
  loadedFolders: LoadedAnswer<ProjectList | undefined>;
}

/** All that both layouts of the page are drawn from */
export function useItemsSearch({ view: shown, loaded, loadedFolders }: LoadedItems) {
  const address = useAddressView(itemsAddress, shown);
  const found = useLoadedAnswer(loaded);
  return {
    ...address,
    shown,
    found,
    isPastEnd: useLastPage(found.data, address),
    folders: useLoadedAnswer(loadedFolders).data?.projects ?? [],
  };
}

export type ItemsSearch = ReturnType<typeof useItemsSearch>;
