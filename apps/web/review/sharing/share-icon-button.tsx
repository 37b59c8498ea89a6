import { ShareUpIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton } from "../../ui";
import { useSharing } from "./sharing-provider";

export function ShareIconButton() {
  const t = useTranslations("common.sharing");
  const sharing = useSharing();
  return (
    <IconButton label={t("share")} size="lg" onClick={sharing.open}>
      <ShareUpIcon size={20} />
    </IconButton>
  );
}
