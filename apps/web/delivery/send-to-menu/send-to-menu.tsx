import {
  type ConnectorAccount,
  type ExternalActionsView,
  listExternalActions,
} from "@rurove/api-client/resources/external-actions";
import type { Destination, Tracker } from "@rurove/desktop-contract/connectors";
import { type ReactNode, useState } from "react";
import { openConnectorSettings } from "../../connectors/requested-connector";
import { useIsPhone } from "../../lib/viewport";
import { useTranslations } from "../../messages";
import { changed } from "../../service/changed";
import { useAnswer } from "../../service/use-answer";
import { BottomSheet, MenuPanel, moveInMenu, Notice, NoticeAction, Skeleton } from "../../ui";
import { CsvExportModal } from "../csv/csv-export-modal";
import { IssueTrackerSendModal } from "../issues/issue-tracker-send-modal";
import { CopyItemsModal } from "../items/copy-items-modal";
import { MyListModal } from "../items/my-list-modal";
import { DESTINATION_MODALS } from "./destination-modals";
import { MenuBody } from "./menu-body";
import { isDestination, isTracker, type Place } from "./menu-groups";

interface SendToMenuProps {
  sessionId: string;
  /** Of the approved minutes */
  version: number;
  /** The button that opened it; it gets the focus back. */
  anchor: HTMLElement;
  id?: string;
  /** The items that the member came with */
  initialItemIds?: readonly string[];
  /** Told at the end, with whether a dialog was open. */
  onClose: (hadDialog: boolean) => void;
}

/** What was chosen, with what was known then: a dialog stays as it is when the menu's answer changes behind it. */
type Chosen =
  | { kind: "tracker"; bindingId: string }
  | { kind: "destination"; provider: Destination; account: ConnectorAccount; view: ExternalActionsView }
  | { kind: "csv"; provider: Tracker; reconnectAccount?: string; view: ExternalActionsView }
  | { kind: "myList" | "copy"; view: ExternalActionsView };

/** Asks where minutes and their items go, and sends them there. Mounted is open, until the last of its dialogs closes. */
export function SendToMenu({
  sessionId,
  version,
  anchor,
  id,
  initialItemIds = [],
  onClose,
}: SendToMenuProps) {
  const [chosen, setChosen] = useState<Chosen | null>(null);
  const closeMenu = () => onClose(false);

  if (!chosen)
    return (
      <Menu
        {...{ sessionId, version, anchor, id }}
        onChoose={setChosen}
        onManage={() => {
          closeMenu();
          openConnectorSettings();
        }}
        onClose={closeMenu}
      />
    );
  const dialog = {
    onClose: () => {
      changed(listExternalActions, sessionId, version);
      onClose(true);
    },
    returnFocus: anchor,
  };
  switch (chosen.kind) {
    case "tracker":
      return (
        <IssueTrackerSendModal
          {...dialog}
          {...{ sessionId, version, initialItemIds }}
          bindingId={chosen.bindingId}
        />
      );
    case "destination": {
      const { Modal } = DESTINATION_MODALS[chosen.provider];
      return (
        <Modal
          {...dialog}
          {...{ sessionId, version }}
          meetingTitle={chosen.view.session_title}
          account={chosen.account}
        />
      );
    }
    case "csv":
      return (
        <CsvExportModal
          {...dialog}
          {...{ sessionId, initialItemIds }}
          actions={chosen.view}
          provider={chosen.provider}
          reconnectAccount={chosen.reconnectAccount}
        />
      );
    case "myList":
      return <MyListModal {...dialog} items={chosen.view.items} initialItemIds={initialItemIds} />;
    case "copy":
      return <CopyItemsModal {...dialog} actions={chosen.view} initialItemIds={initialItemIds} />;
  }
}

interface MenuProps extends Pick<SendToMenuProps, "sessionId" | "version" | "anchor" | "id"> {
  onChoose: (chosen: Chosen) => void;
  onManage: () => void;
  onClose: () => void;
}

function Menu({ sessionId, version, anchor, id, onChoose, onManage, onClose }: MenuProps) {
  const t = useTranslations("connectors");
  const isPhone = useIsPhone();
  const { data: view, error, isFetching, refetch } = useAnswer(listExternalActions, sessionId, version);

  const choosePlace = (view: ExternalActionsView, { provider, account, fullName }: Place) => {
    const isConnected = account?.connection === "connected";
    if (isTracker(provider))
      onChoose(
        isConnected
          ? { kind: "tracker", bindingId: account.binding_id }
          : { kind: "csv", provider, reconnectAccount: fullName ?? undefined, view },
      );
    else if (isDestination(provider) && isConnected)
      onChoose({ kind: "destination", provider, account, view });
    else onManage();
  };

  let body: ReactNode;
  // What was read before may no longer be so: nothing can be chosen until it has been read again.
  if (error && !isFetching)
    body = (
      <Notice
        tone="danger"
        announce="alert"
        actions={<NoticeAction onClick={() => void refetch()}>{t("execution.reload")}</NoticeAction>}
      >
        {t("execution.loadFailed")}
      </Notice>
    );
  else if (!view)
    body = (
      <div role="status" aria-label={t("execution.loading")} className="grid gap-2 px-2 pt-1.5 pb-2">
        <Skeleton className="h-8" />
        <Skeleton className="h-8" />
      </div>
    );
  else
    body = (
      <MenuBody
        view={view}
        isPhone={isPhone}
        onPlace={(place) => choosePlace(view, place)}
        onMyList={() => onChoose({ kind: "myList", view })}
        onCopy={() => onChoose({ kind: "copy", view })}
        onManage={onManage}
      />
    );

  const title = t("sendTo.menuTitle");
  if (isPhone)
    return (
      <BottomSheet title={title} closeLabel={t("execution.close")} returnFocus={anchor} onClose={onClose}>
        <div id={id} role="menu" aria-label={title} tabIndex={-1} onKeyDown={moveInMenu} className="-mx-2.5">
          {body}
        </div>
      </BottomSheet>
    );
  return (
    <MenuPanel anchor={anchor} id={id} label={title} followsButton onClose={onClose}>
      <p className="px-2 pt-1 pb-1 text-ink-600 text-xs">{title}</p>
      {body}
    </MenuPanel>
  );
}
