import { useTranslations } from "../../../messages";
import type { DestinationModalProps } from "../../send-modal-props";
import { DestinationDialog } from "../destination-dialog";
import { NotionPlaces } from "./notion-places";
import { isPage } from "./page-tree";
import { usePageNames, usePageTree } from "./use-page-tree";

export function NotionDestinationModal(props: DestinationModalProps) {
  const t = useTranslations("connectors.sendTo.notionModal");
  const { nameOf, wayText } = usePageNames();
  const { tree } = usePageTree(props.sessionId, props.account.binding_id, () => undefined);
  return (
    <DestinationDialog
      {...props}
      texts="notionModal"
      openLabel={t("openIn")}
      Places={NotionPlaces}
      willSave={(place) =>
        isPage(place)
          ? t("footerPage", { path: wayText(tree?.wayTo(place.id) ?? []) || nameOf(place) })
          : t("footerDatabase", { name: nameOf(place) })
      }
    />
  );
}
