import { join } from "node:path";
import { writeHelpPages } from "@rurove/web/help-articles/build/pages/write-help-pages.tsx";
import { repositoryFolder } from "./folders";
import { replaceFolder } from "./replace-folder";

/** The help opens in the browser, from the service: here from the local one. */
export const buildHelpPages = (): Promise<void> =>
  replaceFolder(join(repositoryFolder, "apps/local-service/dist/help"), writeHelpPages);
