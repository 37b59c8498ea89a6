import { setTimeout as sleep } from "node:timers/promises";
import type {
  getConnectorOptions,
  listConnectors,
  searchConnectorIssues,
} from "@rurove/api-client/resources/connectors";
import { CONNECTOR_PROVIDERS, TRACKERS } from "@rurove/desktop-contract/connectors";
import type { Context } from "hono";
import { z } from "zod";
import { seedConnectors } from "../../example/connectors";
import { offeredProviders, ownBindings } from "../../outside/bindings";
import { newBinding } from "../../outside/connect-account";
import { trackerChoices, trackerIssues } from "../../outside/trackers";
import { mentions } from "../../rules/minutes/item-view";
import { memberByEmail } from "../../rules/people/find-member";
import { visibleFolder } from "../../rules/rights";
import { readBody, readQuery } from "../../server/read-body";
import { conflict, found } from "../../server/refusal";
import type { AnswerTo, Env, Resource, Service } from "../../service";
import type { Binding } from "../../store/records/connectors";
import type { Member } from "../../store/records/people";

/** Outside services take their time. */
const ANSWER_MS = 150;

/** A member's accounts at outside services, and what the trackers among them have to choose from. */
export function createConnectors(service: Service): Resource {
  const { store } = service;
  const bindingView = ({ member_id, retained, defaults, ...binding }: Binding) => binding;

  const list = (member: Member) => {
    const own = ownBindings(store, member);
    const offered = offeredProviders(store, member);
    return {
      enabled: true,
      tenant_enabled: true,
      providers: offered,
      oauth_providers: offered,
      bindings: own.filter((binding) => !binding.retained).map(bindingView),
      retained: own.filter((binding) => binding.retained).map(bindingView),
    };
  };

  /** The account asked for, or any of the provider's; a tracker is read with the rights of its account. */
  const tracker = (c: Context<Env, "/projects/:id/connectors/:provider/options">): Binding => {
    const provider = found(TRACKERS.find((candidate) => candidate === c.req.param("provider")));
    const wanted = c.req.query("binding_id");
    const binding = ownBindings(store, c.var.member).find(
      (candidate) => candidate.provider === provider && (!wanted || candidate.id === wanted),
    );
    if (found(binding).connection !== "connected") throw conflict(undefined, { kind: "reconnect_required" });
    return found(binding);
  };

  return {
    seed: () => seedConnectors(service),

    routes(api) {
      api.get("/orgs/connectors", (c) => c.json<AnswerTo<typeof listConnectors>>(list(c.var.member)));
      api.get("/projects/:id/connectors", (c) => {
        visibleFolder(store, c.var.member, c.req.param("id"));
        return c.json<AnswerTo<typeof listConnectors>>(list(c.var.member));
      });

      api.delete("/orgs/connectors/:account/connection", (c) => {
        const account = c.req.param("account");
        const binding = found(
          ownBindings(store, c.var.member).find(({ account_id }) => account_id === account),
        );
        binding.enabled = false;
        binding.connection = "not_connected";
        return c.json({});
      });

      api.get("/projects/:id/connectors/:provider/options", async (c) => {
        const folder = visibleFolder(store, c.var.member, c.req.param("id"));
        const binding = tracker(c);
        await sleep(ANSWER_MS);
        return c.json<AnswerTo<typeof getConnectorOptions>>(
          trackerChoices(store, binding, folder, c.req.query("project")),
        );
      });

      api.get("/projects/:id/connectors/:provider/issues", async (c) => {
        visibleFolder(store, c.var.member, c.req.param("id"));
        const binding = tracker(c);
        const { q, project } = readQuery(
          c,
          z.object({ q: z.string().default(""), project: z.string().optional() }),
        );
        await sleep(ANSWER_MS);
        return c.json<AnswerTo<typeof searchConnectorIssues>>({
          issues: trackerIssues(store, binding)
            .filter(
              ({ value, label }) =>
                (!project || value.startsWith(`${project}-`)) && mentions(q, [value, label]),
            )
            .map(({ value, label }) => ({ value, label: `${value} ${label}` })),
        });
      });
    },

    levers(control) {
      control.post("/account", async (c) => {
        const { email, ...account } = await readBody(
          c,
          z.object({
            email: z.string(),
            provider: z.enum(CONNECTOR_PROVIDERS),
            address: z.string(),
            label: z.string().default(""),
          }),
        );
        return c.json({
          binding_id: store.bindings.put(newBinding(memberByEmail(store, email), account)).id,
        });
      });
    },
  };
}
