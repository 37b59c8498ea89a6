import { useTranslations } from "../../../messages";
import type { DestinationModalProps } from "../../send-modal-props";
import { DestinationDialog } from "../destination-dialog";
import { useWillSaveFiles } from "../use-will-save-files";
import { DropboxFolders } from "./dropbox-folders";
import { folderName } from "./folder-path";

export function DropboxDestinationModal(props: DestinationModalProps) {
  const t = useTranslations("connectors.sendTo.dropboxModal");
  const willSaveFiles = useWillSaveFiles("dropboxModal");
  return (
    <DestinationDialog
      {...props}
      texts="dropboxModal"
      openLabel={t("openIn")}
      Places={DropboxFolders}
      willSave={({ label }, contents) =>
        willSaveFiles(folderName(label) ? label : t("browse.root"), contents)
      }
    />
  );
}
