import { listSavedItems } from "@rurove/api-client/resources/items";
import { listProjects } from "@rurove/api-client/resources/projects";
import type { PageLoader } from "../../navigation/define-route";
import { tryAnswer } from "../../service/loaded-answer";
import { MyListPage } from "./my-list-page";
import { myListAddress, savedItemFilter } from "./my-list-view";

export const myListRoute: PageLoader = async ({ searchParams }) => {
  const view = myListAddress.read(await searchParams);
  const [loaded, folders] = await Promise.all([
    tryAnswer(listSavedItems, savedItemFilter(view)),
    tryAnswer(listProjects),
  ]);
  return <MyListPage view={view} loaded={loaded} loadedFolders={folders} />;
};
