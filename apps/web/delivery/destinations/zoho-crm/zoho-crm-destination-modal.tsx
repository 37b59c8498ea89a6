import { useTranslations } from "../../../messages";
import type { DestinationModalProps } from "../../send-modal-props";
import { DestinationDialog } from "../destination-dialog";
import { CrmRecords } from "./crm-records";
import { recordKindOf } from "./record-kinds";

export function ZohoCrmDestinationModal(props: DestinationModalProps) {
  const t = useTranslations("connectors.sendTo.zohoModal");
  return (
    <DestinationDialog
      {...props}
      texts="zohoModal"
      openLabel={t("openIn")}
      Places={CrmRecords}
      willSave={(record) => {
        const kind = recordKindOf(record);
        const name = record.label;
        return kind ? t("footerRecord", { kind: t(`kinds.${kind}`), name }) : t("footer", { name });
      }}
    />
  );
}
