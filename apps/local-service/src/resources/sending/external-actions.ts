import type {
  executeExternalActions,
  getExternalActionsForBinding,
  listExternalActions,
  previewExternalActions,
} from "@rurove/api-client/resources/external-actions";
import { TRACKERS, type Tracker } from "@rurove/desktop-contract/connectors";
import { z } from "zod";
import { itemSummary, type MinutesItem } from "../../drafting/minutes-item";
import { accountView, offeredProviders, ownBinding, ownBindings } from "../../outside/bindings";
import { checkOperations, type Operations, operationsSchema } from "../../outside/check-operations";
import { companyDataFor } from "../../outside/company-data/company-data-for";
import { csvExportId } from "../../outside/csv-export-id";
import {
  earlierIssues,
  type IssueDelivery,
  issuesOf,
  issuesOfItem,
  issueView,
  mayExist,
} from "../../outside/issue-results";
import { newDelivery } from "../../outside/new-delivery";
import { rememberSettings } from "../../outside/remember-settings";
import { arrive, sendOff } from "../../outside/send-off";
import { issueContent } from "../../outside/sent-content";
import { TRACKER_FIELDS } from "../../outside/tracker-fields";
import { savedItemsOf } from "../../rules/minutes/saved-items";
import { approvedVersion, canBeSent, minutesVersion } from "../../rules/minutes-versions";
import { visibleMeeting } from "../../rules/rights";
import { refuseWhilePaused } from "../../server/incidents";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, found } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";
import { now } from "../../store/clock";
import { newId } from "../../store/ids";
import type { Binding } from "../../store/records/connectors";
import type { Meeting } from "../../store/records/meetings";
import type { Minutes } from "../../store/records/minutes";
import type { Member } from "../../store/records/people";

/** Issues at Backlog and Jira, made from the items of approved minutes. */
export function createExternalActions(service: Service): Resource {
  const { store } = service;

  const itemView = (meeting: Meeting, item: MinutesItem, saved: ReturnType<typeof savedItemsOf>) => ({
    ...itemSummary(item),
    saved: saved.has(item.document_key),
    no_source: item.no_source,
    csv_exported: TRACKERS.filter((provider) => store.csvExports.get(csvExportId(meeting, item, provider))),
  });

  const elsewhere = (issues: IssueDelivery[]) =>
    issues.filter(mayExist).map((issue) => {
      const { provider, external_id, state, external_url, target_id, binding_id, member_id } = issue;
      const { user_id } = found(store.members.get(member_id));
      return {
        provider,
        external_id,
        state,
        external_url,
        created_by: { display_name: found(store.users.get(user_id)).display_name },
        account_address: found(store.bindings.get(binding_id)).account_address,
        project: target_id,
      };
    });

  const view = (member: Member, meeting: Meeting, minutes: Minutes) => {
    const providers = offeredProviders(store, member);
    const accounts = ownBindings(store, member).filter(({ retained }) => !retained);
    const isTracker = ({ provider }: Binding) => TRACKERS.some((tracker) => tracker === provider);
    const issues = issuesOf(store, meeting.id);
    const saved = savedItemsOf(store, member);
    return {
      version: minutes.version,
      session_title: minutes.title,
      minutes_language: minutes.language,
      connectors_enabled: true,
      connector_providers: providers,
      accounts: accounts.filter(isTracker).map(accountView),
      minutes_accounts: accounts.filter((binding) => !isTracker(binding)).map(accountView),
      items: minutes.items.map((item) => ({
        ...itemView(meeting, item, saved),
        elsewhere: elsewhere(issuesOfItem(issues, item)),
      })),
      results: minutes.items
        .flatMap((item) => issuesOfItem(issues, item))
        .map((issue) => issueView(issue, minutes)),
      can_execute: canBeSent(store, minutes),
      can_export_csv: canBeSent(store, minutes),
    };
  };

  const boundView = (member: Member, meeting: Meeting, minutes: Minutes, binding: Binding) => {
    const provider = found(TRACKERS.find((tracker) => tracker === binding.provider));
    const all = issuesOf(store, meeting.id);
    const here = all.filter(({ binding_id }) => binding_id === binding.id);
    const earlier = earlierIssues(store, here, minutes);
    const saved = savedItemsOf(store, member);
    return {
      ...view(member, meeting, minutes),
      account: { ...accountView(binding), provider },
      project_id: meeting.project_id,
      defaults: binding.defaults,
      sticky_fields: TRACKER_FIELDS[provider].sticky,
      items: minutes.items.map((item) => {
        const [result] = issuesOfItem(here, item);
        return {
          ...itemView(meeting, item, saved),
          elsewhere: elsewhere(issuesOfItem(all, item).filter(({ binding_id }) => binding_id !== binding.id)),
          needs_reconciliation: !result && earlier.length > 0,
          ...(result && { result: issueView(result, minutes) }),
        };
      }),
      results: here.map((issue) => issueView(issue, minutes)),
      previous_results: earlier.map((issue) => issueView(issue, minutes)),
    };
  };

  const execute = (member: Member, meeting: Meeting, request: Operations & { fingerprint: string }) => {
    const { minutes, blocked, ready, fingerprint } = checkOperations(store, member, meeting, request);
    if (fingerprint !== request.fingerprint) throw conflict();
    for (const { operation, item, binding, attempt } of ready) {
      const { config, due_date, existing_outbox_id } = operation;
      const project = String(config[TRACKER_FIELDS[binding.provider as Tracker].project]);
      const delivery = newDelivery(minutes, binding, {
        content: issueContent(item, minutes, { config, due_date }),
        target_id: project,
        target_label: String(config.project_label ?? project),
        // Tried again, it stays one entry: a second one could be retried too, and make a second issue.
        ...(attempt && {
          id: attempt.id,
          idempotency_key: attempt.idempotency_key,
          created_at: attempt.created_at,
          receipts: attempt.receipts,
        }),
      });
      if (operation.reconciliation === "existing") {
        const { external_id, external_url } = found(store.deliveries.get(existing_outbox_id ?? ""));
        store.deliveries.put({ ...delivery, state: "sent", external_id, external_url });
      } else sendOff(service, delivery);
    }
    const created = ready.filter(({ operation }) => operation.reconciliation !== "existing");
    for (const binding of new Set(created.map((entry) => entry.binding))) {
      rememberSettings(
        binding,
        created
          .filter((entry) => entry.binding === binding)
          .map(({ item, operation }) => ({ type: item.type, config: operation.config })),
      );
    }
    const skipped = request.operations.length - ready.length - blocked.length;
    return { summary: { created: created.length, blocked: blocked.length, skipped }, blocked };
  };

  return {
    routes(api) {
      const base = "/minutes/:id/external-actions";

      api.get(base, (c) => {
        const { version, binding_id } = readQuery(
          c,
          z.object({ version: z.coerce.number().int(), binding_id: z.string().optional() }),
        );
        const { member } = c.var;
        const meeting = visibleMeeting(store, member, c.req.param("id"));
        const minutes = minutesVersion(store, meeting, version);
        if (!binding_id) return c.json<AnswerTo<typeof listExternalActions>>(view(member, meeting, minutes));
        const binding = ownBinding(store, member, binding_id);
        return c.json<AnswerTo<typeof getExternalActionsForBinding>>(
          boundView(member, meeting, minutes, binding),
        );
      });

      api.post(`${base}/preview`, async (c) => {
        const meeting = visibleMeeting(store, c.var.member, c.req.param("id"));
        refuseWhilePaused(service, "connectors");
        const request = await readBody(c, operationsSchema);
        const { blocked, ready, fingerprint } = checkOperations(store, c.var.member, meeting, request);
        const operations = ready.map(({ operation }) => operation);
        const link_count = operations.filter(({ reconciliation }) => reconciliation === "existing").length;
        return c.json<AnswerTo<typeof previewExternalActions>>({
          blocked,
          operations,
          fingerprint,
          link_count,
        });
      });

      api.post(`${base}/execute`, async (c) => {
        const { member } = c.var;
        const meeting = visibleMeeting(store, member, c.req.param("id"));
        refuseWhilePaused(service, "connectors");
        const { request_key, ...request } = await readBody(
          c,
          operationsSchema.extend({ fingerprint: z.string(), request_key: z.string().min(1) }),
        );
        const scope = `issues.${member.id}.${meeting.id}`;
        const answer = await service.answerOnce({ scope, key: request_key, body: request }, () =>
          execute(member, meeting, request),
        );
        return c.json<AnswerTo<typeof executeExternalActions>>(answer);
      });
    },

    levers(control) {
      // As if the minutes had been drafted anew since: their items may mean this issue.
      control.post("/earlier-issue", async (c) => {
        const { binding_id, id, title } = await readBody(
          c,
          z.object({ binding_id: z.string(), id: z.string(), title: z.string() }),
        );
        const binding = found(store.bindings.get(binding_id));
        const [project] = companyDataFor(store, binding).projects;
        const { value: target_id, label: target_label } = found(project);
        const issue = newDelivery(found(approvedVersion(store, id)), binding, {
          content: {
            kind: "issue",
            document_key: newId(),
            title,
            description: "",
            config: { [TRACKER_FIELDS[binding.provider as Tracker].project]: target_id },
            due_date: null,
          },
          target_id,
          target_label,
          state: "sent",
          receipts: [{ id: newId(), result: "sent", at: now(), detail: "" }],
        });
        arrive(store, issue);
        return c.json({ external_id: store.deliveries.put(issue).external_id });
      });
    },
  };
}
