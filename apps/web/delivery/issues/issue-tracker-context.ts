import type { ConnectorOptions } from "@rurove/api-client/resources/connectors";
import type { BoundExternalActionsView } from "@rurove/api-client/resources/external-actions";
import { createContext } from "react";
import { useRequiredContext } from "../../lib/use-required-context";
import type { IssueSending } from "./create-issue-sending";

interface IssueTracker {
  account: BoundExternalActionsView["account"];
  /** The folder whose members may be chosen */
  folderId: string;
  /** Where the issues go; "" before it is chosen */
  project: string;
  /** Undefined until the tracker has answered */
  options: ConnectorOptions | undefined;
  /** Issues that the items of these minutes may already be */
  earlier: BoundExternalActionsView["previous_results"];
  /** Off where nothing can be sent at all: only results are of interest then */
  canChange: boolean;
  /** While a request is under way or unconfirmed */
  isLocked: boolean;
  pick: IssueSending["pick"];
  change: IssueSending["change"];
}

export const IssueTrackerContext = createContext<IssueTracker | null>(null);
/** What the rows have in common */
export const useIssueTracker = () =>
  useRequiredContext(IssueTrackerContext, "the dialog that creates issues");
