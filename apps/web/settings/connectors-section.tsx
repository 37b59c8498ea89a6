import { ConnectorAccounts } from "../connectors/accounts/connector-accounts";
import { useTranslations } from "../messages";
import { useEditorAtStake } from "./at-stake";

export function ConnectorsSection() {
  const t = useTranslations("settings.personalDesc");
  const accounts = useTranslations("connectors.personal");
  return (
    <>
      <div className="phrase mt-0.5 mb-4 text-ink-600">
        <p>{t("connectors")}</p>
        <p>{accounts("help")}</p>
      </div>
      <ConnectorAccounts {...useEditorAtStake()} />
    </>
  );
}
