import { listConnectors, type OrgConnectorList } from "@rurove/api-client/resources/connectors";
import { CONNECTOR_PROVIDERS, type ConnectorProvider } from "@rurove/desktop-contract/connectors";
import { CONNECTOR_HOSTS } from "@rurove/desktop-contract/settings";
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { useDesktopCapabilities } from "../../desktop/use-desktop-capabilities";
import { bringIntoView } from "../../lib/bring-into-view";
import { useTranslations } from "../../messages";
import { refusalOf } from "../../service/refusal";
import { useAnswer } from "../../service/use-answer";
import { Notice, NoticeAction, Skeleton } from "../../ui";
import { namesSite } from "../names-site";
import { takeRequestedConnector } from "../requested-connector";
import { BacklogSpaceDialog } from "./backlog-space-dialog";
import { ConnectingOutcome } from "./connecting-outcome";
import { type ProviderEntry, providerEntries } from "./provider-entries";
import { ProviderRow } from "./provider-row";
import { useConnecting } from "./use-connecting";
import { useDisconnecting } from "./use-disconnecting";

interface ConnectorAccountsProps {
  onDirtyChange: (isDirty: boolean) => void;
}

/** The member's accounts at the services outside: connected, renewed and disconnected here. */
export function ConnectorAccounts(stake: ConnectorAccountsProps) {
  const t = useTranslations("connectors");
  const { data: list, error, refetch } = useAnswer(listConnectors);
  const hasFailed = !list && error !== null;
  // The wish to connect one was for now: it ends with the failure, and with the settings.
  // biome-ignore lint/correctness/useExhaustiveDependencies: the failure ends it, and so does what follows it
  useEffect(() => () => void takeRequestedConnector(), [hasFailed]);
  const reload = <NoticeAction onClick={refetch}>{t("reload")}</NoticeAction>;
  if (hasFailed) {
    const { kind, code } = refusalOf(error);
    const isDenied = kind === "notFound";
    return (
      <Notice tone="danger" announce="alert" actions={!isDenied && reload}>
        <p>{t(isDenied ? "settingsDenied" : "settingsFailed")}</p>
        <p className="text-xs">{t("personal.consentCode", { code })}</p>
      </Notice>
    );
  }
  if (!list)
    return (
      <div role="status" aria-label={t("loading")} className="flex flex-col gap-3">
        {CONNECTOR_PROVIDERS.map((provider) => (
          <Skeleton key={provider} className="h-13" />
        ))}
      </div>
    );
  return (
    <div className="flex flex-col gap-3">
      <Accounts list={list} reload={error && reload} {...stake} />
    </div>
  );
}

interface AccountsProps extends ConnectorAccountsProps {
  list: OrgConnectorList;
  /** When the list may be out of date */
  reload: ReactNode;
}

function Accounts({ list, reload, onDirtyChange }: AccountsProps) {
  const t = useTranslations("connectors");
  // A shell that can't do it says so when it is asked.
  const canUseBrowser = useDesktopCapabilities() !== null;
  const connecting = useConnecting();
  const disconnecting = useDisconnecting();
  const [spaceWanted, askForSpace] = useState<"new" | "renewed" | null>(null);
  const entries = providerEntries(list);
  const hasSaved = disconnecting.isDone || connecting.outcome?.error === null;

  const tell = useEffectEvent(onDirtyChange);
  useEffect(() => tell(spaceWanted !== null), [spaceWanted]);

  const connect = ({ provider, accounts: [account] }: ProviderEntry) => {
    disconnecting.forget();
    connecting.forgetOutcome();
    if (account && namesSite(account)) void connecting.connect(provider, account.account_address);
    // Only the member knows which space; all other services ask in the browser.
    else if (provider === "backlog") askForSpace(account ? "renewed" : "new");
    else void connecting.connect(provider, CONNECTOR_HOSTS[provider][0]);
  };

  const connectRequested = useEffectEvent((requested: ConnectorProvider | null) => {
    const entry = entries.find(({ provider }) => provider === requested);
    if (entry?.canConnect && entry.accounts[0] && entry.accounts[0].connection !== "connected")
      connect(entry);
  });
  useEffect(() => {
    if (canUseBrowser) connectRequested(takeRequestedConnector());
  }, [canUseBrowser]);

  return (
    <>
      {reload && (
        <Notice tone="warn" layout="row" announce="status" actions={reload}>
          {t(hasSaved ? "refreshFailed" : "settingsFailed")}
        </Notice>
      )}
      {!entries.some(({ isAvailable }) => isAvailable) && (
        <Notice tone="warn">{t("personal.userDisabled")}</Notice>
      )}
      {disconnecting.isDone ? (
        <div ref={bringIntoView}>
          <Notice tone="neutral" announce="status">
            {t("saved")}
          </Notice>
        </div>
      ) : (
        connecting.outcome && (
          <div ref={bringIntoView}>
            <ConnectingOutcome {...connecting.outcome} />
          </div>
        )
      )}
      <ul className="rounded-card border border-ink-200">
        {entries.map((entry) => (
          <ProviderRow
            key={entry.provider}
            entry={entry}
            canUseBrowser={canUseBrowser}
            connecting={connecting}
            disconnecting={disconnecting}
            onConnect={() => connect(entry)}
          />
        ))}
      </ul>
      <p className="phrase text-ink-600 text-xs">{t("personal.oneAccountRule")}</p>
      {spaceWanted && (
        <BacklogSpaceDialog
          isRenewed={spaceWanted === "renewed"}
          isWaiting={connecting.waiting?.provider === "backlog"}
          onClose={() => askForSpace(null)}
          onConnect={async (space) => {
            if (await connecting.connect("backlog", space)) askForSpace(null);
          }}
        >
          {connecting.outcome?.error && <ConnectingOutcome {...connecting.outcome} />}
        </BacklogSpaceDialog>
      )}
    </>
  );
}
