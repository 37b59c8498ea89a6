import { useTranslations } from "../../../messages";
import type { DestinationModalProps } from "../../send-modal-props";
import { DestinationDialog } from "../destination-dialog";
import { useWillSaveFiles } from "../use-will-save-files";
import { DriveFolders } from "./drive-folders";

export function GoogleDriveDestinationModal(props: DestinationModalProps) {
  const t = useTranslations("connectors.sendTo.driveModal");
  const willSaveFiles = useWillSaveFiles("driveModal");
  return (
    <DestinationDialog
      {...props}
      texts="driveModal"
      openLabel={t("openInDrive")}
      Places={DriveFolders}
      willSave={({ label }, contents) => willSaveFiles(label || t("unnamedFolder"), contents)}
      narrow
    />
  );
}
