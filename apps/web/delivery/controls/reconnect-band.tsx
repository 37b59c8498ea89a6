import type { ReactNode } from "react";
import { useTranslations } from "../../messages";
import { Notice, NoticeAction } from "../../ui";

interface ReconnectBandProps {
  /** What can't be done until then */
  line: ReactNode;
  action: ReactNode;
  onAction: () => void;
}

export function ReconnectBand({ line, action, onAction }: ReconnectBandProps) {
  const t = useTranslations("connectors.execution");
  return (
    <Notice
      tone="warn"
      layout="row"
      announce="status"
      actions={<NoticeAction onClick={onAction}>{action}</NoticeAction>}
    >
      <p className="font-semibold">{t("errors.reconnect_required")}</p>
      <p>{line}</p>
    </Notice>
  );
}
