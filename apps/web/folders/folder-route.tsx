import { getProject } from "@rurove/api-client/resources/projects";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { loadAnswer } from "../service/loaded-answer";
import { refusalOf } from "../service/refusal";
import { FolderPage } from "./page/folder-page";
import { folderTabOf } from "./page/folder-tabs";

export const folderRoute: PageLoader = async ({ params, searchParams }) => {
  const [{ id = "" }, { tab }] = await Promise.all([params, searchParams]);
  const loaded = await loadAnswer(getProject, id).catch((error: unknown) => {
    if (refusalOf(error).kind === "notFound") throwNotFound();
    throw error;
  });
  return <FolderPage loaded={loaded} initialTab={folderTabOf(tab)} />;
};
