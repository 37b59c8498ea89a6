import { setTimeout as sleep } from "node:timers/promises";
import type { Destination, Tracker } from "@rurove/desktop-contract/connectors";
import { found } from "../server/refusal";
import type { Service } from "../service";
import { now, SECOND } from "../store/clock";
import { newId } from "../store/ids";
import type { Binding } from "../store/records/connectors";
import type { Delivery } from "../store/records/deliveries";
import type { Store } from "../store/store";
import { companyDataFor } from "./company-data/company-data-for";
import { DESTINATION_SERVICES, placeOf } from "./destinations";
import { issueUrl } from "./trackers";

const STARTS_AFTER_MS = SECOND;
const ENDS_AFTER_MS = 2 * SECOND;
const LONGEST_WAIT_MS = 10 * SECOND;

/** What is missing now will be missing at the next try too. */
const FINAL_REASONS = ["document_missing", "recording_gone"];

export const isOnItsWay = ({ state }: Pick<Delivery, "state">): boolean =>
  state === "pending" || state === "sending";

const nextIssueKey = (store: Store, binding: Binding, project: string): string => {
  const keys = [
    ...companyDataFor(store, binding).issues.map(({ value }) => value),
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
  const binding = found(store.bindings.get(delivery.binding_id));
  if (content.kind === "issue") {
    delivery.external_id ??= nextIssueKey(store, binding, target_id);
    delivery.external_url = issueUrl(
      delivery.provider as Tracker,
      binding.account_address,
      delivery.external_id,
    );
  } else {
    delivery.external_id ??= delivery.id;
    delivery.external_url = DESTINATION_SERVICES[delivery.provider as Destination].url({
      ...content,
      id: delivery.id,
      target: placeOf(store, binding, target_id) ?? { id: target_id, label: target_label },
      address: binding.account_address,
      slackTeam: companyDataFor(store, binding).slackTeam,
    });
  }
};

/** Projects were checked before an issue was sent off; whether a place is there shows only now. */
const isTargetGone = (store: Store, { content, binding_id, target_id }: Delivery): boolean =>
  content.kind !== "issue" && !placeOf(store, found(store.bindings.get(binding_id)), target_id);

const settle = (store: Store, delivery: Delivery): void => {
  const plan = store.deliveryPlans.get(delivery.provider);
  const end = plan?.end ?? "sent";
  const isRefused = end === "sent" && isTargetGone(store, delivery);
  delivery.state = isRefused ? "failed" : end;
  delivery.reason = null;
  if (delivery.state === "failed")
    delivery.reason = isRefused ? "target_gone" : (plan?.reason ?? "access_changed");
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
