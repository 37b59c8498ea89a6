import { listProjects } from "@rurove/api-client/resources/projects";
import type { PageLoader } from "../navigation/define-route";
import { loadAnswer } from "../service/loaded-answer";
import { FoldersPage } from "./list/folders-page";

export const foldersRoute: PageLoader = async () => <FoldersPage loaded={await loadAnswer(listProjects)} />;
