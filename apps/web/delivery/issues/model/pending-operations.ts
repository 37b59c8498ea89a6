import type {
  BoundExternalActionsView,
  ExternalActionItem,
  TrackerOperation,
} from "@rurove/api-client/resources/external-actions";
import type { Tracker } from "@rurove/desktop-contract/connectors";
import { itemTypes } from "../../../document/vocabulary";
import type { IssueDrafts } from "./issue-drafts";
import type { ItemDraft } from "./item-draft";
import { isPickable, itemSendState, type OperationError } from "./item-send-state";
import { missingRequiredFields, sharedFieldsKey } from "./tracker-fields";

export interface PendingOperation {
  item: ExternalActionItem;
  draft: ItemDraft;
  /** What keeps it from being created: fields, or the answer whether it is an earlier issue */
  missing: string[];
}

interface Items {
  view: BoundExternalActionsView;
  drafts: IssueDrafts;
  errors: Readonly<Record<string, OperationError>>;
}

export const canSend = ({ can_execute, connectors_enabled, account }: BoundExternalActionsView): boolean =>
  can_execute && connectors_enabled && account.connection === "connected";

function missingOf(
  tracker: Tracker,
  { needs_reconciliation }: ExternalActionItem,
  draft: ItemDraft,
): string[] {
  const { config, reconciliation, existingOutboxId } = draft;
  const missing = missingRequiredFields(tracker, config);
  if (needs_reconciliation && !reconciliation) missing.push("reconciliation");
  if (reconciliation === "existing" && !existingOutboxId) missing.push("existing_outbox_id");
  return missing;
}

/** What the member has picked and may be sent, in the order on screen. */
export function pendingOperations({ view, drafts, errors }: Items): PendingOperation[] {
  if (!canSend(view)) return [];
  const tracker = view.account.provider;
  return itemTypes.flatMap((type) =>
    view.items.flatMap((item) => {
      const draft = drafts[item.id];
      if (item.type !== type || !draft?.isPicked) return [];
      if (!isPickable(itemSendState(item, errors[item.id] ?? null))) return [];
      return { item, draft, missing: missingOf(tracker, item, draft) };
    }),
  );
}

/** Types whose issues differ in what is otherwise remembered for the next time. */
export function mixedTypes(tracker: Tracker, pending: readonly PendingOperation[]) {
  const created = pending.filter(
    ({ missing, draft }) => missing.length === 0 && draft.reconciliation !== "existing",
  );
  return itemTypes.filter((type) => {
    const own = created.filter(({ item }) => item.type === type);
    return new Set(own.map(({ draft }) => sharedFieldsKey(tracker, draft.config))).size > 1;
  });
}

export const operationOf = (binding_id: string, { item, draft }: PendingOperation): TrackerOperation => ({
  item_id: item.id,
  binding_id,
  config: draft.config,
  due_date: draft.dueDate,
  reconciliation: draft.reconciliation,
  existing_outbox_id: draft.existingOutboxId,
});
