import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import type { ReactNode } from "react";
import { openConnectorSettings } from "../../connectors/requested-connector";
import { useTranslations } from "../../messages";
import { Notice, NoticeAction } from "../../ui";

interface ReconnectBandProps {
  /** What can't be done until then */
  line: ReactNode;
  provider: ConnectorProvider;
  action?: ReactNode;
  /** The settings open in the dialog's place. */
  onLeave: () => void;
}

/** An account has lost its connection: nothing goes through it before it has been connected again. */
export function ReconnectBand({ line, provider, action, onLeave }: ReconnectBandProps) {
  const t = useTranslations("connectors.execution");
  const reconnect = () => {
    onLeave();
    openConnectorSettings(provider);
  };
  return (
    <Notice
      tone="warn"
      layout="row"
      announce="status"
      actions={<NoticeAction onClick={reconnect}>{action ?? t("openConnectorSettings")}</NoticeAction>}
    >
      <p className="font-semibold">{t("errors.reconnect_required")}</p>
      <p>{line}</p>
    </Notice>
  );
}
