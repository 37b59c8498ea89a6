import type { ConnectorAccount } from "@rurove/api-client/resources/external-actions";

/** What every dialog that sends is given. */
export interface SendModalProps {
  onClose: () => void;
  /** The button that the menu was opened with; the menu itself is gone by then */
  returnFocus: HTMLElement | null;
}

/** For dialogs that ask the service themselves what can be sent. */
interface MinutesModalProps extends SendModalProps {
  sessionId: string;
  /** Of the approved minutes */
  version: number;
}

export interface IssueTrackerSendModalProps extends MinutesModalProps {
  bindingId: string;
  /** The items that the member came with */
  initialItemIds: readonly string[];
}

export interface DestinationModalProps extends MinutesModalProps {
  meetingTitle: string;
  account: ConnectorAccount;
}
