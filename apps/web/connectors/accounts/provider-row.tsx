import type { ConnectorBinding } from "@rurove/api-client/resources/connectors";
import { useTranslations } from "../../messages";
import { Badge, Button, Notice, NoticeAction } from "../../ui";
import { ConnectionBadge } from "../connection-badge";
import { connectorProviderLabels } from "../connector-providers";
import { namesSite } from "../names-site";
import { ProviderTile } from "../provider-tile";
import { useAccountLabel } from "../use-account-label";
import { DisconnectQuestion } from "./disconnect-question";
import type { ProviderEntry } from "./provider-entries";
import type { Connecting } from "./use-connecting";
import type { Disconnecting } from "./use-disconnecting";

interface ProviderRowProps {
  entry: ProviderEntry;
  canUseBrowser: boolean;
  connecting: Connecting;
  disconnecting: Disconnecting;
  onConnect: () => void;
}

export function ProviderRow({
  entry,
  canUseBrowser,
  connecting,
  disconnecting,
  onConnect,
}: ProviderRowProps) {
  const t = useTranslations("connectors.personal");
  const accountLabel = useAccountLabel();
  const { provider, accounts, isAvailable, canConnect } = entry;
  const [account, ...further] = accounts;
  const name = connectorProviderLabels[provider];
  const isConnected = account?.connection === "connected";
  const asked = accounts.find(({ account_id }) => account_id === disconnecting.account);
  const waiting = connecting.waiting?.provider === provider ? connecting.waiting : null;

  const disconnectButton = (own: ConnectorBinding) => (
    <Button
      type="button"
      variant="ghost"
      className="max-sm:min-h-touch"
      aria-label={`${t("disconnect")}: ${accountLabel(own)}`}
      onClick={() => disconnecting.ask(own.account_id)}
    >
      {t("disconnect")}
    </Button>
  );
  return (
    <li className="border-ink-200 border-t py-3 pr-3 pl-3.5 first:border-t-0">
      <div className="flex flex-wrap items-center gap-x-3 gap-y-1">
        <ProviderTile provider={provider} />
        <div className="min-w-0 flex-1 basis-48">
          <p className="flex flex-wrap items-center gap-x-2 gap-y-0.5 font-semibold">
            {name}
            {account &&
              (isAvailable ? (
                <ConnectionBadge connection={account.connection} />
              ) : (
                <Badge tone="neutral">{t("disabled")}</Badge>
              ))}
          </p>
          <div className="phrase text-ink-600 text-xs">
            <p className="wrap-anywhere">
              {account && (account.label || namesSite(account))
                ? accountLabel(account)
                : t("providerHelp", { kind: provider })}
            </p>
            {isAvailable && !canConnect && !isConnected && (
              <p>{t("consentUnavailable", { provider: name })}</p>
            )}
            {isAvailable && <Cause provider={provider} account={account} />}
          </div>
        </div>
        <div className="ml-auto flex flex-wrap gap-1">
          {canConnect && !isConnected && (
            <Button
              type="button"
              className="max-sm:min-h-touch"
              aria-label={`${t(account ? "reconnect" : "addAccount")}: ${name}`}
              busy={waiting !== null}
              disabled={!canUseBrowser}
              onClick={onConnect}
            >
              {t(account ? "reconnect" : "addAccount")}
            </Button>
          )}
          {account && disconnectButton(account)}
        </div>
      </div>
      {further.map((own) => (
        <div key={own.account_id} className="mt-1 flex items-center justify-between gap-3 pl-12 text-xs">
          <span className="wrap-anywhere">{accountLabel(own)}</span>
          {disconnectButton(own)}
        </div>
      ))}
      {waiting && (
        <div className="mt-2.5 sm:pl-12">
          <Notice
            tone="info"
            layout="row"
            announce="status"
            actions={
              <NoticeAction onClick={() => void connecting.connect(provider, waiting.address)}>
                {t("consentReopen")}
              </NoticeAction>
            }
          >
            {t("consentWaiting", { provider: name })}
          </Notice>
        </div>
      )}
      {asked && (
        <DisconnectQuestion
          key={asked.account_id}
          account={asked.account_id}
          name={`${name} ${accountLabel(asked)}`}
          onCancel={disconnecting.forget}
          onDone={disconnecting.end}
        />
      )}
    </li>
  );
}

/** Why an account has to be connected once more */
function Cause({
  provider,
  account,
}: {
  provider: ConnectorBinding["provider"];
  account?: ConnectorBinding;
}) {
  const t = useTranslations("connectors.personal");
  const cause = { expired: "causeExpired", not_connected: "causeNotConnected" } as const;
  const key = cause[account?.connection as keyof typeof cause];
  return key ? <p className="text-warn-700">{t(key, { kind: provider })}</p> : null;
}
