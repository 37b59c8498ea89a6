import type {
  BoundExternalActionsView,
  ExternalActionItem,
  IssueElsewhere,
} from "@rurove/api-client/resources/external-actions";
import { isPickable, itemSendState } from "./item-send-state";

/** What can be sent and what was, as it stands in one project */
export interface ProjectView extends BoundExternalActionsView {
  items: ProjectItem[];
}

export interface ProjectItem extends ExternalActionItem {
  /** The colleague who has sent it to this project; `result` is his. */
  sentBy?: string;
}

/** One issue for an item in a project is enough: a colleague's counts there like the member's own. */
export function projectView(view: BoundExternalActionsView, project: string): ProjectView {
  const { provider, account_address } = view.account;
  const isHere = (issue: IssueElsewhere) =>
    issue.provider === provider && issue.account_address === account_address && issue.project === project;

  const standing = (item: ExternalActionItem): ProjectItem => {
    const issue = item.elsewhere?.find(isHere);
    if (!issue || !isPickable(itemSendState(item, null))) return item;
    const { state = "sent", external_id, external_url, created_by } = issue;
    return {
      ...item,
      elsewhere: item.elsewhere?.filter((other) => other !== issue),
      result: { id: "", state, external_id, external_url },
      sentBy: created_by?.display_name,
    };
  };
  return { ...view, items: view.items.map(standing) };
}
