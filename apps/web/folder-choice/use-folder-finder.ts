import type { AskingClient } from "@rurove/api-client/create-client";
import { useTranslations } from "../messages";
import { refusalOf } from "../service/refusal";
import { findFolderId } from "./find-folder-id";

interface FolderRefusal {
  text: string;
  /** The page gives way to the sign-in form. */
  isSignedOut: boolean;
}

/** For forms that send something to the folder that was chosen: the id that the service knows, or why there is none. */
export function useFolderFinder() {
  const t = useTranslations("common.projects");
  return (client: AskingClient, folderId: string): Promise<string | FolderRefusal> =>
    findFolderId(client, folderId).catch((error: unknown) => {
      const { kind, code } = refusalOf(error);
      return { text: t("createFailed", { code }), isSignedOut: kind === "signedOut" };
    });
}
