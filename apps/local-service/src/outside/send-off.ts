import { setTimeout as sleep } from "node:timers/promises";
import type { Destination, Tracker } from "@rurove/desktop-contract/connectors";
import type { Service } from "../service";
import { now, SECOND } from "../store/clock";
import { newId } from "../store/ids";
import type { Delivery } from "../store/records/deliveries";
import type { Store } from "../store/store";
import { DESTINATION_SERVICES } from "./destinations";
import { issueUrl, TRACKER_ISSUES } from "./trackers";

const STARTS_AFTER_MS = SECOND;
const ENDS_AFTER_MS = 2 * SECOND;
const LONGEST_WAIT_MS = 10 * SECOND;

/** What is missing now will be missing at the next try too. */
const FINAL_REASONS = ["document_missing", "recording_gone"];

export const isOnItsWay = ({ state }: Pick<Delivery, "state">): boolean =>
  state === "pending" || state === "sending";

const nextIssueKey = (store: Store, project: string): string => {
  const keys = [
    ...TRACKER_ISSUES.map(({ value }) => value),
    ...store.deliveries.all().map(({ external_id }) => external_id),
  ];
  const numbers = keys.map((key) =>
    key?.startsWith(`${project}-`) ? Number(key.slice(project.length + 1)) : 0,
  );
  return `${project}-${Math.max(...numbers) + 1}`;
};

/** The outside service takes it and tells where it is now. */
export const arrive = (store: Store, delivery: Delivery): void => {
  const { content, target_id, target_label } = delivery;
  if (content.kind === "issue") {
    const tracker = delivery.provider as Tracker;
    const address = store.bindings.get(delivery.binding_id)?.account_address ?? "";
    delivery.external_id ??= nextIssueKey(store, target_id);
    delivery.external_url = issueUrl(tracker, address, delivery.external_id);
  } else {
    const service = DESTINATION_SERVICES[delivery.provider as Destination];
    delivery.external_id ??= delivery.id;
    delivery.external_url = service.url({
      ...content,
      id: delivery.id,
      target: { id: target_id, label: target_label },
    });
  }
};

const settle = (store: Store, delivery: Delivery): void => {
  const plan = store.deliveryPlans.get(delivery.provider);
  delivery.state = plan?.end ?? "sent";
  delivery.reason = delivery.state === "failed" ? (plan?.reason ?? "access_changed") : null;
  delivery.can_retry =
    delivery.reason !== null && !FINAL_REASONS.includes(delivery.reason) && (plan?.can_retry ?? true);
  if (delivery.state === "sent") arrive(store, delivery);
  delivery.receipts.push({ id: newId(), result: delivery.state, at: now(), detail: delivery.reason ?? "" });
};

/** Hands a delivery to its outside service. It stands in the store before anybody is answered. */
export function sendOff({ store, later }: Service, sent: Delivery): Delivery {
  const delivery = store.deliveries.put(sent);
  Object.assign(delivery, { state: "pending", reason: null, can_retry: false });
  delivery.held = store.deliveryPlans.get(delivery.provider)?.hold ?? false;
  if (!delivery.held) {
    later(STARTS_AFTER_MS, () => {
      delivery.state = "sending";
    });
    later(ENDS_AFTER_MS, () => settle(store, delivery));
  }
  return delivery;
}

/** For callers that look only once: waits until the outcome is there, but not for ever. */
export async function untilSettled(delivery: Delivery): Promise<void> {
  for (let waited = 0; isOnItsWay(delivery) && !delivery.held && waited < LONGEST_WAIT_MS; waited += 100) {
    await sleep(100);
  }
}
