import { listItems } from "@rurove/api-client/resources/items";
import { listProjects } from "@rurove/api-client/resources/projects";
import type { PageLoader } from "../../navigation/define-route";
import { tryAnswer } from "../../service/loaded-answer";
import { ItemsPage } from "./items-page";
import { itemFilter, itemsAddress } from "./items-view";

export const itemsRoute: PageLoader = async ({ searchParams }) => {
  const view = itemsAddress.read(await searchParams);
  const [loaded, folders] = await Promise.all([
    tryAnswer(listItems, itemFilter(view)),
    tryAnswer(listProjects),
  ]);
  return <ItemsPage view={view} loaded={loaded} loadedFolders={folders} />;
};
