import { RefreshIcon, ShareUpIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { IconButton, StatusDot } from "../../ui";
import { useSharing } from "./sharing-provider";

export function ShareIconButton() {
  const t = useTranslations("common.sharing");
  const share = useSharing();
  if (share.canRetry)
    return (
      <IconButton
        label={t("retryShare")}
        title={t("loadError")}
        size="lg"
        aria-disabled={share.isLoading || undefined}
        onClick={() => !share.isLoading && share.retry()}
      >
        <RefreshIcon size={20} />
      </IconButton>
    );
  // Its neighbours stand where they are for everybody, whenever the answer comes.
  if (!share.canManage) return <span className="size-touch" />;
  return (
    <IconButton
      label={t(share.isActive ? "active" : "share")}
      size="lg"
      aria-haspopup="dialog"
      aria-expanded={share.isOpen}
      onClick={share.open}
      className="relative"
    >
      <ShareUpIcon size={20} />
      {share.isActive && <StatusDot tone="ok" className="absolute top-2 right-2" />}
    </IconButton>
  );
}
