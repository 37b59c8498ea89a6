import type { ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { openConnectorSettings } from "../../connectors/requested-connector";
import { useTranslations } from "../../messages";
import { ErrorNoticeWithRetry } from "../../ui";
import { ReconnectBand } from "../controls/reconnect-band";
import type { DestinationSendState } from "./create-destination-send";

interface SendTroubleProps {
  trouble: DestinationSendState["trouble"];
  provider: ConnectorProvider;
  /** That the account is no longer connected */
  reconnectText: string;
  onReload: () => void;
  /** The settings open in the dialog's place. */
  onLeave: () => void;
}

/** Why nothing can be sent with this account now, and the way on. */
export function SendTrouble({ trouble, provider, reconnectText, onReload, onLeave }: SendTroubleProps) {
  const t = useTranslations("connectors");
  if (trouble === "loadFailed")
    return (
      <ErrorNoticeWithRetry
        message={t("sendTo.slackModal.loadFailed")}
        retryLabel={t("reload")}
        onRetry={onReload}
      />
    );
  if (trouble === "reconnect")
    return (
      <ReconnectBand
        line={reconnectText}
        action={t("execution.openConnectorSettings")}
        onAction={() => {
          onLeave();
          openConnectorSettings(provider);
        }}
      />
    );
  return null;
}
