import { createHash } from "node:crypto";
import { TRACKERS, type Tracker } from "@rurove/desktop-contract/connectors";
import { z } from "zod";
import type { MinutesItem } from "../drafting/minutes-item";
import { canBeSent, minutesVersion } from "../rules/minutes-versions";
import { conflict, found } from "../server/refusal";
import type { Binding } from "../store/records/connectors";
import type { BlockKind } from "../store/records/deliveries";
import type { Meeting } from "../store/records/meetings";
import type { Member } from "../store/records/people";
import type { Store } from "../store/store";
import { ownBinding } from "./bindings";
import {
  earlierIssues,
  type IssueDelivery,
  issueInProject,
  issuesOf,
  issuesOfItem,
  mayExist,
} from "./issue-results";
import { refusedFields } from "./refused-fields";
import { TRACKER_FIELDS } from "./tracker-fields";

const operationSchema = z.object({
  item_id: z.string(),
  binding_id: z.string(),
  config: z.record(z.string(), z.union([z.string(), z.array(z.string())])),
  due_date: z.iso.date().nullable(),
  reconciliation: z.enum(["existing", "new"]).nullable(),
  existing_outbox_id: z.string().nullable(),
});
type Operation = z.infer<typeof operationSchema>;

export const operationsSchema = z.object({ version: z.number().int(), operations: z.array(operationSchema) });
export type Operations = z.infer<typeof operationsSchema>;

interface Blocked {
  item_id: string;
  error: { kind: BlockKind; code: string; message: string };
  missing_fields: string[];
}

/** Written to the service's own records, which are in English for everybody. */
const MESSAGES = {
  item_gone: "The item is no longer in these minutes.",
  no_source: "The item has no evidence in the transcript.",
  missing_fields: "The tracker needs values that it knows for:",
  invalid_data: "The tracker refused the values of this issue.",
  reconnect_required: "The tracker no longer accepts the account.",
  provider_error: "The tracker did not answer.",
  uncertain: "The tracker broke off before it confirmed the issue.",
} satisfies Record<BlockKind, string> & Record<string, string>;
type BlockCode = keyof typeof MESSAGES;

/**
 * Sorts the operations: those that would run, and those that can't, with what is missing. Items that have their issue are
 * in neither.
 */
export const checkOperations = (
  store: Store,
  member: Member,
  meeting: Meeting,
  { version, operations }: Operations,
) => {
  const minutes = minutesVersion(store, meeting, version);
  if (!canBeSent(store, minutes)) throw conflict();
  const issues = issuesOf(store, meeting.id);
  const folder = found(store.folders.get(meeting.project_id));
  const blocked: Blocked[] = [];
  const ready: {
    operation: Operation;
    item: MinutesItem;
    binding: Binding;
    /** An attempt that came to nothing. */
    attempt: IssueDelivery | undefined;
  }[] = [];

  for (const operation of operations) {
    const binding = ownBinding(store, member, operation.binding_id);
    found(TRACKERS.find((tracker) => tracker === binding.provider));
    const block = (kind: BlockKind, code: BlockCode, missing_fields: string[] = []) => {
      const message = [MESSAGES[code], missing_fields.join(", ")].filter(Boolean).join(" ");
      blocked.push({ item_id: operation.item_id, error: { kind, code, message }, missing_fields });
    };

    const item = minutes.items.find(({ id }) => id === operation.item_id);
    if (!item) {
      block("invalid_data", "item_gone");
      continue;
    }
    const here = issues.filter(({ binding_id }) => binding_id === binding.id);
    const [result] = issuesOfItem(here, item);
    const project = String(operation.config[TRACKER_FIELDS[binding.provider as Tracker].project]);
    if ((result && mayExist(result)) || issueInProject(store, issues, item, binding, project)) continue;

    const missing = refusedFields(store, binding, folder, operation.config);
    const earlier = earlierIssues(store, here, minutes);
    if (!result && earlier.length > 0 && !operation.reconciliation) missing.push("reconciliation");
    if (
      operation.reconciliation === "existing" &&
      !earlier.some(({ id }) => id === operation.existing_outbox_id)
    ) {
      missing.push("existing_outbox_id");
    }
    const refusal = store.deliveryPlans.get(binding.provider)?.block;
    if (refusal) block(refusal, refusal);
    else if (item.no_source) block("invalid_data", "no_source");
    else if (binding.connection !== "connected") block("reconnect_required", "reconnect_required");
    else if (missing.length > 0) block("invalid_data", "missing_fields", missing);
    else ready.push({ operation, item, binding, attempt: result });
  }
  // Without regard to what was sent meanwhile: whoever is slower than a colleague still gets the other issues.
  const possible = operations.filter(({ item_id }) => !blocked.some((one) => one.item_id === item_id));
  const fingerprint = createHash("sha256")
    .update(JSON.stringify([minutes.id, minutes.revision, possible]))
    .digest("hex");
  return { minutes, blocked, ready, fingerprint };
};
