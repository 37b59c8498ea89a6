import { getProject } from "@rurove/api-client/resources/projects";
import { listSessions } from "@rurove/api-client/resources/sessions";
import { listMinutesTemplates } from "@rurove/api-client/resources/templates";
import type { PageLoader } from "../navigation/define-route";
import { throwNotFound } from "../navigation/signals";
import { loadAnswer, tryAnswer } from "../service/loaded-answer";
import { refusalOf } from "../service/refusal";
import { FolderPage } from "./page/folder-page";
import { folderTabOf } from "./page/folder-tabs";

export const folderRoute: PageLoader = async ({ params, searchParams }) => {
  const [{ id = "" }, { tab }] = await Promise.all([params, searchParams]);
  const [loaded, meetings, templates] = await Promise.all([
    loadAnswer(getProject, id).catch((error: unknown) => {
      if (refusalOf(error).kind === "notFound") throwNotFound();
      throw error;
    }),
    tryAnswer(listSessions, { project_id: id }),
    tryAnswer(listMinutesTemplates, { project_id: id }),
  ]);
  return <FolderPage loaded={loaded} overview={{ meetings, templates }} initialTab={folderTabOf(tab)} />;
};
