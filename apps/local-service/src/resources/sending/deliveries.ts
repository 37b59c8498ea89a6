import type { listConnectorHistory, retryConnectorHistory } from "@rurove/api-client/resources/connectors";
import { CONNECTOR_PROVIDERS } from "@rurove/desktop-contract/connectors";
import { z } from "zod";
import { seedDeliveries } from "../../example/deliveries";
import { connectedBinding } from "../../outside/bindings";
import { issueInProject, issuesOf } from "../../outside/issue-results";
import { attemptDetail } from "../../outside/reasons";
import { isOnItsWay, sendOff, untilSettled } from "../../outside/send-off";
import { visibleFolder } from "../../rules/rights";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody } from "../../server/read-body";
import { conflict, forbidden, found } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { BLOCK_KINDS, type Delivery, type Receipt } from "../../store/records/deliveries";
import type { Member } from "../../store/records/people";

const PAGE = 10;

/** What has been sent from a folder, and how each delivery ended. */
export function createDeliveries(service: Service): Resource {
  const { store } = service;

  const inFolder = (member: Member, folderId: string): Delivery[] => {
    const folder = visibleFolder(store, member, folderId);
    return store.deliveries
      .where(({ session_id }) => {
        const meeting = store.meetings.get(session_id);
        return meeting?.project_id === folder.id && !meeting.deleted;
      })
      .sort((a, b) => b.created_at.localeCompare(a.created_at));
  };

  const receiptView = (
    member: Member,
    { session_id, minutes_version, external_id, external_url }: Delivery,
    receipt: Receipt,
  ) => {
    const minutes = store.minutes.find(
      (candidate) => candidate.session_id === session_id && candidate.version === minutes_version,
    );
    const approver = minutes?.approved_by && store.users.get(minutes.approved_by);
    const sent = receipt.result === "sent";
    return {
      ...receipt,
      detail: attemptDetail(
        receipt.result,
        receipt.detail,
        found(store.organisations.get(member.org_id)).locale,
      ),
      external_id: (sent && external_id) || "",
      external_url: (sent && external_url) || "",
      approved_by: approver ? { display_name: approver.display_name } : null,
    };
  };

  /** A colleague may have made the issue since. */
  const canRetry = ({ can_retry, content, session_id, binding_id, target_id }: Delivery): boolean =>
    can_retry &&
    (content.kind !== "issue" ||
      !issueInProject(
        store,
        issuesOf(store, session_id),
        content,
        found(store.bindings.get(binding_id)),
        target_id,
      ));

  const sessionOf = ({ session_id }: Delivery) => {
    const { id, title } = found(store.meetings.get(session_id));
    return { id, title };
  };

  const entry = (member: Member, delivery: Delivery) => ({
    outbox_id: delivery.id,
    session: sessionOf(delivery),
    item_title: delivery.content.kind === "issue" ? delivery.content.title : null,
    minutes_delivery: delivery.content.kind === "issue" ? null : delivery.content.kind,
    provider: delivery.provider,
    target_label: delivery.target_label,
    state: delivery.state,
    can_retry: delivery.member_id === member.id && canRetry(delivery),
    created_at: delivery.created_at,
    idempotency_key: delivery.idempotency_key,
    receipts: delivery.receipts.map((receipt) => receiptView(member, delivery, receipt)),
  });

  return {
    seed: () => seedDeliveries(service),

    start() {
      for (const delivery of store.deliveries.where(
        (candidate) => isOnItsWay(candidate) && !candidate.held,
      )) {
        sendOff(service, delivery);
      }
    },

    routes(api) {
      api.get("/projects/:id/connector-history", (c) => {
        const all = inFolder(c.var.member, c.req.param("id"));
        const cursor = c.req.query("cursor");
        // Named by an entry, the place stays right when newer ones have come.
        const last = cursor === undefined ? -1 : all.findIndex(({ id }) => id === cursor);
        if (cursor !== undefined && last < 0) throw conflict();
        const page = all.slice(last + 1, last + 1 + PAGE);
        return c.json<AnswerTo<typeof listConnectorHistory>>({
          entries: page.map((delivery) => entry(c.var.member, delivery)),
          next_cursor: last + 1 + PAGE < all.length ? (page.at(-1)?.id ?? null) : null,
        });
      });

      api.post("/projects/:id/connector-history/:delivery/retry", async (c) => {
        const { member } = c.var;
        refuseWhilePaused(service, "connectors");
        const delivery = found(
          inFolder(member, c.req.param("id")).find(({ id }) => id === c.req.param("delivery")),
        );
        if (delivery.member_id !== member.id) throw forbidden();
        connectedBinding(store, member, delivery.binding_id);
        if (!canRetry(delivery)) throw conflict();
        sendOff(service, delivery);
        await untilSettled(delivery);
        const receipt = delivery.receipts.at(-1);
        return c.json<AnswerTo<typeof retryConnectorHistory>>({
          state: delivery.state,
          ...(receipt && { receipt: receiptView(member, delivery, receipt) }),
        });
      });
    },

    levers(control) {
      control.post("/delivery", async (c) => {
        const { provider, ...plan } = await readBody(
          c,
          z.object({
            provider: z.enum(CONNECTOR_PROVIDERS),
            end: z.enum(["pending", "sending", "sent", "failed", "unknown", "skipped"]).default("sent"),
            reason: z.string().nullable().default(null),
            can_retry: z.boolean().default(true),
            hold: z.boolean().default(false),
            block: z.enum(BLOCK_KINDS).nullable().default(null),
          }),
        );
        store.deliveryPlans.put({ id: provider, ...plan });
        if (!plan.hold) {
          for (const held of store.deliveries.where(
            (delivery) => delivery.held && delivery.provider === provider,
          )) {
            sendOff(service, held);
          }
        }
        return c.json({});
      });
    },
  };
}
