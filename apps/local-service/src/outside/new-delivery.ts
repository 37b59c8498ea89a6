import { now } from "../store/clock";
import { newId } from "../store/ids";
import type { Binding } from "../store/records/connectors";
import type { Delivery } from "../store/records/deliveries";
import type { Minutes } from "../store/records/minutes";

type Given = "content" | "target_id" | "target_label";

/** Something of these minutes for this account, before it is sent off. */
export const newDelivery = (
  { session_id, version }: Minutes,
  { id, member_id, provider }: Binding,
  delivery: Pick<Delivery, Given> & Partial<Delivery>,
): Delivery => ({
  id: newId(),
  session_id,
  minutes_version: version,
  member_id,
  binding_id: id,
  provider,
  state: "pending",
  reason: null,
  can_retry: false,
  held: false,
  external_id: null,
  external_url: null,
  created_at: now(),
  idempotency_key: newId(),
  receipts: [],
  ...delivery,
});
